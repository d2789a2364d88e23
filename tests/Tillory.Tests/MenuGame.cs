using QN.Utils;
using Tillory.Context;
using Tillory.Core.State;
using Tillory.Engine;
using Tillory.Ui;

namespace Tillory.Tests;

/// <summary>The real game, opened in its menu by a player who has come as far as a test wants.</summary>
internal sealed class MenuGame : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly Headless _game;

    /// <param name="progress">Attributes of the saved progress.</param>
    /// <param name="more">More of the saved game.</param>
    public MenuGame(string progress, string more = "")
    {
        File.WriteAllText(Path.Combine(_data, "save.xml"), $"""<root client="35000017" version="25"><progress {progress}/><comics shown="true"/>{more}</root>""");
        (AppPaths.Data, AppPaths.Content) = (_data, JourneyTests.ContentFolder());
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(AppPaths.Content);
        Report.ErrorFound += Errors.Add;
        Report.ExceptionThrown += (exception, source) => Errors.Add($"{source}: {exception}");
        Scenes.Load("EntryPoint");
        Until("PlayButton");
    }

    public List<string> Errors { get; } = [];

    public GameState State => GameState.Instance;

    public WindowManager Windows => FarmContext.Instance.WindowManager;

    /// <summary>Lets the game go on until the player can see this.</summary>
    public void Until(string name)
    {
        // Bundles come from the disk, which has a time of its own.
        for (long end = Environment.TickCount64 + 30_000; Environment.TickCount64 < end; Thread.Yield())
        {
            _game.Step();
            if (!FarmContext.Instance.LoadingService.IsActive && Scenes.FindAll(name).Count > 0) return;
        }
        Assert.Fail($"{name} never came. {string.Join('\n', Errors)}");
    }

    /// <summary>Presses it, and gives a window time to come or go.</summary>
    public void Press(string name)
    {
        _game.Tap(name);
        Wait(.6f);
    }

    public void Wait(float seconds) => _game.Step((int)(seconds * 60));

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_data, true);
    }
}

using Tillory.Debug;

namespace Tillory.Tests;

/// <summary>The game as makers play it, opened in its menu.</summary>
internal sealed class MakersGame : PlayedGame
{
    public const string AllWon = """farm="Sunny" level="44" last_level_won="true" """;

    /// <param name="progress">Attributes of the saved progress.</param>
    /// <param name="more">More of the saved game.</param>
    public MakersGame(string progress = """farm="America" level="1" """, string more = "")
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            $"""<root client="35000017" version="25"><progress {progress}/><comics shown="true"/>{more}</root>""");
        Start();
        Until("PlayButton");
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        Wait(1);
        Windows.HideAllWindows(force: true); // what the menu had to say first
        Wait(1);
    }

    public LogCopy Log { get; } = new();

    public override void Dispose()
    {
        Log.Dispose();
        base.Dispose();
    }

    /// <summary>Lets a task of the game go on until it ends.</summary>
    public void Finish(Func<Task> start)
    {
        Task? task = null;
        MainThread.Post(() => task = start());
        for (long end = Environment.TickCount64 + 30_000; task is not { IsCompleted: true }; Game.Step())
            if (Environment.TickCount64 > end) throw new TimeoutException();
        task.GetAwaiter().GetResult();
    }

    protected override void Open()
    {
        Configs.SetBuildType(BuildType.DEV);
        DebugTools.Start();
        base.Open();
    }
}

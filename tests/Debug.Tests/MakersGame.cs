using System.Numerics;
using Tillory.Debug;

namespace Tillory.Tests;

/// <summary>The game as makers play it.</summary>
internal sealed class MakersGame : PlayedGame
{
    private MakersGame(string save, string? content)
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"), save);
        Start(content);
    }

    public LogCopy Log { get; } = new();

    public static MakersGame Open(string save, string? content = null) => new(save, content);

    /// <param name="progress">Attributes of the saved progress.</param>
    /// <param name="more">More of the saved game.</param>
    /// <param name="content">A folder with other content than the built one.</param>
    public static MakersGame OpenMenu(string progress = """farm="America" level="1" """, string more = "", string? content = null)
    {
        MakersGame game = Open($"""<root client="35000017" version="25"><progress {progress}/><comics shown="true"/>{more}</root>""", content);
        game.EnterMenu();
        return game;
    }

    /// <summary>Waits for the menu, and lets it say what it has to say.</summary>
    public void EnterMenu()
    {
        Until("PlayButton");
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        Wait(1);
        Windows.HideAllWindows(force: true);
        TutorialManager.Instance!.FinishTutorial(forceSkip: true);
        Wait(1);
    }

    /// <summary>For who wants a menu where nobody comes and goes.</summary>
    public void LeaveTown()
    {
        State.DefsController.SetFeatureOverride(FeatureNames.Meta, false);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Wait(1);
        EnterMenu();
    }

    public void EnterLevel(params ActiveLevelBooster[] boosters)
    {
        MainThread.Post(() =>
        {
            LevelId next = State.ProgressController.NextLevelId!;
            State.LevelController.StartLevel(next, boosters, recommendedPreLevelBoosterActive: false);
            FarmContext.Instance.LoadingService.LoadFarm(next.FarmName);
        });
        BeginLevel();
    }

    /// <summary>Its scene is on its way.</summary>
    public void BeginLevel()
    {
        Until("FarmRibbonWindow");
        Wait(1);
        Windows.HideAllWindows(force: true);
        Wait(1);
    }

    /// <summary>Opens the pages in the menu, and this one of them.</summary>
    public void OpenPage(string name)
    {
        Until(() =>
        {
            Windows.HideAllWindows(force: true);
            return !Windows.HasWindows;
        }, "the end of all windows");
        var pages = new MainMenuDebugDrawable(Scenes.Find<MainMenuStarter>()!);
        pages.SetDebugGuiState(true);
        DebugGuiController.Instance.SetDrawables(new EverywhereDebugDrawable(), pages);
        int number = pages.MenuNames.ToList().IndexOf(name), rows = (pages.MenuNames.Count + 1) / 2;
        PressCell(number % 2 * 2, DebugGuiUtils.BottomRowIndex - rows + number / 2, 2);
    }

    /// <summary>Presses the middle of a control.</summary>
    public void PressCell(int x, int y, int width, int height = 1)
    {
        Rect place = DebugGuiUtils.GetGridControlRect((x, y), (width, height), scoped: false);
        Game.Tap(new Vector2(place.X + place.Width / 2, Screen.Height - place.Y - place.Height / 2));
        Game.Step();
    }

    /// <summary>Lets a task of the game go on until it ends.</summary>
    public void Finish(Func<Task> start)
    {
        Task? task = null;
        MainThread.Post(() => task = start());
        for (long end = Environment.TickCount64 + 120_000; task is not { IsCompleted: true }; Game.Step())
            if (Environment.TickCount64 > end) throw new TimeoutException();
        task.GetAwaiter().GetResult();
    }

    public override void Dispose()
    {
        Log.Dispose();
        base.Dispose();
    }

    protected override void Open()
    {
        Configs.SetBuildType(BuildType.DEV);
        DebugTools.Start();
        base.Open();
    }
}

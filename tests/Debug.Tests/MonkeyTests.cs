namespace Tillory.Tests;

/// <summary>Somebody presses and types whatever comes to mind. The same seed is the same somebody.</summary>
public class MonkeyTests
{
    /// <summary>What buttons are there for, and what the game says to numbers that make no sense.</summary>
    private static readonly string[] Expected = ["Test handled exception", "There is no level", "Unsupported speed multiplier", "Invalid ", "Nobody would hear of the test"];

    private static readonly int Presses = 100 * Soak.Times;

    /// <param name="progress">Empty when everything is won.</param>
    [Theory]
    [InlineData(1, """farm="America" level="30" """)]
    [InlineData(2, "")]
    public void Nonsense_breaks_nothing(ulong seed, string progress)
    {
        using MakersGame game = MakersGame.OpenMenu(progress.Length > 0 ? progress : PlayedGame.Won);
        var chance = new Chance(seed);
        for (int i = 0; i < Presses; i++)
        {
            if (IsInMenu) PressPage(game, chance);
            else PressLevel(game, chance);
            Type(game, chance);
            GoOn(game);
            string[] surprises = [.. game.Log.Errors.Concat(game.Errors).Where(static error => !Expected.Any(error.Contains))];
            Assert.True(surprises.Length == 0, $"Press {i}: {string.Join('\n', surprises)}");
        }
        int soft = game.State.BalanceController.Soft;
        game.Start();
        GoOn(game);
        Assert.Equal((soft, false), (game.State.BalanceController.Soft, game.State.IsLastSaveLost));
    }

    private static bool IsInMenu => Scenes.Find<MainMenuStarter>() != null;

    private static void PressPage(MakersGame game, Chance chance)
    {
        bool isOpen = EventSystem.ObjectAt(Screen.Size / 2)?.Name == nameof(DebugBlock);
        if (!isOpen) game.PressCell(2, DebugGuiUtils.BottomRowIndex, 3);
        if (!isOpen || chance.Next(8) == 0) game.PressCell(2 * chance.Next(2), chance.Next(5, 11), 2);
        game.PressCell(chance.Next(4, 16), chance.Next(12), 1);
    }

    private static void PressLevel(MakersGame game, Chance chance)
    {
        using (new DebugGuiUtils.ExpandedScope()) game.PressCell(DebugGuiUtils.MaxGridWidth - 4, chance.Next(1, 11), 2);
        if (chance.Next(10) == 0) MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
    }

    private static void Type(MakersGame game, Chance chance)
    {
        string[] words = ["", "", "7", "-3", "99999999999", "no", "31", "0"];
        foreach (char letter in words[chance.Next(words.Length)]) Keys.Add(new KeyEvent(KeyAction.Text, Character: letter));
        game.Game.Step();
    }

    /// <summary>Until somebody can press again.</summary>
    private static void GoOn(MakersGame game)
    {
        FarmContext context = FarmContext.Instance;
        DebugGuiController.Instance.IsActive = true;
        int idle = 0;
        for (long end = Environment.TickCount64 + 120_000; !IsReady(); game.Game.Step(1, .1f))
        {
            Assert.True(Environment.TickCount64 < end, $"Nobody can press anything in {Scenes.Active.Name}.");
            if (GameState.SafeInstance is not { } state) continue;
            state.ComicsController.SetComicShown();
            state.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
            if (context.LoadingService.IsActive) continue;
            context.WindowManager.HideAllWindows(force: true);
            // A level that is over has nothing more to say.
            if (++idle == 100) MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        }

        bool IsReady() => !context.LoadingService.IsActive && !context.WindowManager.HasWindows && !ComicsService.IsComicsActive
            && (IsInMenu || Scenes.Find<FarmStarter>() is { Level.FarmManager.IsLevelActive: true });
    }
}

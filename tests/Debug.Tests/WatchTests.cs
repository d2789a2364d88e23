using Tillory.Behaviour.Gameplay.Windows;
using Tillory.Debug;
using Tillory.Economy;

namespace Tillory.Tests;

public sealed class WatchTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("tillory").FullName;

    public WatchTests()
    {
        foreach (string file in Directory.GetFiles(PlayedGame.ContentFolder()))
            File.CreateSymbolicLink(Path.Combine(_content, Path.GetFileName(file)), Path.GetFullPath(file));
    }

    public void Dispose() => Directory.Delete(_content, true);

    [Fact]
    public void What_was_saved_is_seen_in_the_open_window_and_then_in_the_scene()
    {
        using MakersGame game = MakersGame.OpenMenu(content: _content);
        Watch(game);
        Task? closed = null;
        MainMenuStarter menu = Scenes.Find<MainMenuStarter>()!;
        MainThread.Post(() => closed = menu.WindowsHelper.ShowWindow<AboutWindow>(static window => window.Controller.Show()));
        game.Until("AboutWindow");

        Change("windows_mainmenu", "<Object size=\"1000 360\">", "<Object name=\"NewLogo\" size=\"1000 360\">");
        game.Until("NewLogo");
        game.Wait(1);
        Assert.Same(menu, Scenes.Find<MainMenuStarter>());
        Assert.False(closed!.IsCompleted);

        Change("scene_menu", "PlayBody", "NewButton");
        Change("metaprefabssetup", "type=\"Statue\"", "type=\"Obelisk\"");
        game.Wait(1);
        Assert.True(menu.IsAlive());
        game.Windows.HideAllWindows(force: false);
        game.Wait(2);
        Assert.True(closed.IsCompleted);
        game.Until("NewButton");
        game.Wait(2);
        Assert.NotNull(GameState.Instance.SpriteSetupController.MetaTemplatesSetup?.GetMetaShopIcon("Obelisk"));
        Assert.Contains("Obelisk", GameState.Instance.MetaController.RuntimeMetaGridState!.Footprints);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void New_code_makes_the_open_windows_anew_and_errors_stand_above_the_game_until_then()
    {
        using MakersGame game = MakersGame.OpenMenu(content: _content);
        Workshop workshop = Watch(game);
        MainMenuStarter menu = Scenes.Find<MainMenuStarter>()!;
        MainThread.Post(() => menu.WindowsHelper.ShowWindow<AboutWindow>(static window => window.Controller.Show()).Forget());
        game.Until("AboutWindow");
        AboutWindow old = Scenes.Find<AboutWindow>()!;
        MainThread.Post(() => menu.WindowsHelper.ShowWindow<InformationWindow>(static window => window.Controller.Show()).Forget());
        game.Until("InformationWindow");

        MainThread.Post(static () => throw new InvalidOperationException("Something is wrong with the change"));
        game.Until(() => workshop.Faults.Contains("Something is wrong"), "the error");
        Workshop.UpdateApplication(null);
        game.Until(() => workshop.Faults.Length == 0 && Scenes.Find<AboutWindow>() is { } open && open != old, "the new window");
        game.Wait(1);
        Assert.IsType<InformationWindow>(game.Windows.CurrentWindow?.Window);
        Assert.Same(menu, Scenes.Find<MainMenuStarter>());
    }

    /// <summary>Somebody gives a window a new button. Its code comes first, and cannot work yet.</summary>
    [Fact]
    public void A_window_whose_new_code_lacks_its_content_is_there_again_as_soon_as_that_comes()
    {
        using MakersGame game = MakersGame.OpenMenu(content: _content);
        Workshop workshop = Watch(game);
        MainMenuStarter menu = Scenes.Find<MainMenuStarter>()!;
        var clicks = new Subscriptions();
        bool isCodeNew = false;
        MainThread.Post(() => menu.WindowsHelper.ShowWindow<InformationWindow>(static window => window.Controller.Show()).Forget());
        game.Until("InformationWindow");
        Task? closed = null;
        MainThread.Post(() => closed = menu.WindowsHelper.ShowWindow<AboutWindow>(window =>
        {
            if (isCodeNew) clicks.Add(window.Node.Find("NewButton")?.Get<Button>()!, window.Controller.Hide);
            window.Controller.Show();
        }));
        game.Until("AboutWindow");

        isCodeNew = true;
        Workshop.UpdateApplication(null);
        game.Until(() => workshop.Faults.Contains("NewButton"), "the error");
        // The new button's words may come before it.
        Change("scene_menu", "PlayBody", "NewBody");
        // The workshop looks ten times a second, whatever the game's own time is.
        for (int i = 0; i < 30; i++, Thread.Sleep(10)) game.Wait(.1f);
        Assert.Equal((true, false), (menu.IsAlive(), closed!.IsCompleted));

        Change("windows_mainmenu", "<Object size=\"1000 360\">", "<Object name=\"NewButton\" size=\"1000 360\"><Button/>");
        game.Until("NewButton");
        game.Until(() => workshop.Faults.Length == 0, "the end of the error");
        Assert.Equal((true, false), (menu.IsAlive(), closed.IsCompleted));
        Assert.IsType<AboutWindow>(game.Windows.CurrentWindow?.Window);
        clicks.End();
        game.Windows.HideAllWindows(force: false);
        game.Until("NewBody");
        Assert.True(closed.IsCompleted);
    }

    /// <summary>What such a window shows or pays is taken from the game when it opens, and is not there a second time.</summary>
    [Fact]
    public void A_window_that_is_made_anew_shows_the_same_machines_and_coins_and_pays_them_once()
    {
        using MakersGame game = MakersGame.OpenMenu("farm=\"America\" level=\"15\"", content: _content);
        Watch(game);
        MainMenuWindowsHelper menu = Scenes.Find<MainMenuStarter>()!.WindowsHelper;
        UpgradesDeliveryController deliveries = game.State.UpgradesDeliveryController;
        deliveries.TryStartDelivery("America", "Stove", 1, 0);
        deliveries.SoftSkipDelivery("America", "Stove", isTutorial: true);
        Check<UpgradesDeliveryWindow>(() => menu.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync().Forget(), "Stove");
        var last = new LevelId("America", 15);
        game.State.ProgressController.FinishLevel(last, 100, won: true);
        EventManager.Fire(new LevelFinished(last, 100, [], 1, LevelWon: true, Preemptively: false, LevelLimitType.None));
        Check<UpgradesDeliveryWindow>(() => menu.TryShowUnlockedUpgradesUpgradesDeliveryWindowAsync().Forget(), "Cheese Press");
        Check<NewCurrencyConversionWindow>(game.State.UpdateController.CheatConvertCurrency, "1000 10 100");

        game.State.DefsController.SetFeatureOverride(FeatureNames.LevelLoseSoftReward, true);
        game.EnterLevel();
        FarmWindowsHelper kitchen = Scenes.Find<FarmStarter>()!.WindowsHelper;
        kitchen.FarmManager.AddPoints(30);
        int coins = game.State.BalanceController.Soft;
        Check<PlayWindow>(() => kitchen.TryShowReplayWindow(preemptively: true, LevelLimitType.None, BoosterType.Unknown), "Level 17");
        Assert.Equal(coins + kitchen.FarmManager.TotalPoints, game.State.BalanceController.Soft);

        void Check<T>(Action open, string words) where T : BaseWindow
        {
            MainThread.Post(open);
            game.Until(() => Scenes.Find<T>() is { Controller.IsVisible: true }, typeof(T).Name);
            T old = Scenes.Find<T>()!;
            Assert.Contains(words, WordsOf(old));
            Workshop.UpdateApplication(null);
            game.Until(() => Scenes.Find<T>() is { Controller.IsVisible: true } open && open != old, "the new window");
            Assert.Contains(words, WordsOf(Scenes.Find<T>()!));
            game.Windows.HideAllWindows(force: true);
            game.Wait(1);
        }

        static string WordsOf(BaseWindow window) => string.Join(' ', window.Node.GetAllBelow<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void A_level_that_begins_again_with_a_new_lesson_costs_its_maker_nothing()
    {
        using MakersGame game = MakersGame.OpenMenu(content: _content);
        Watch(game);
        game.State.BoostersController.AddBooster(BoosterType.Zen, 2, "");
        game.EnterLevel(new ActiveLevelBooster(LevelBoosterContextType.Regular, BoosterType.Zen));
        (int, int) left = (game.State.LivesController.Lives, game.State.BoostersController.GetBoosterAmount(BoosterType.Zen));
        FarmStarter old = Scenes.Find<FarmStarter>()!;

        Change("tutorials_common", "cookingSpeedMult=\"3\"", "cookingSpeedMult=\"4\"");
        game.Until(() => Scenes.Find<FarmStarter>() is { } level && level != old, "the new level");
        game.BeginLevel();
        Assert.Equal(4, game.State.TutorialController.GetTutorialDescFromCache("America_Stove")!.CookingSpeedMult);
        Assert.Equal(left, (game.State.LivesController.Lives, game.State.BoostersController.GetBoosterAmount(BoosterType.Zen)));
    }

    private static Workshop Watch(MakersGame game)
    {
        string notes = Directory.CreateDirectory(Path.Combine(game.Data, "watch")).FullName;
        Workshop? workshop = null;
        MainThread.Post(() =>
        {
            var node = new Node("Workshop");
            node.Keep();
            workshop = node.Add(new Workshop(notes, new GameRemaker(notes).Remake));
        });
        game.Wait(1);
        return workshop!;
    }

    /// <summary>As the content builder does: the table comes last.</summary>
    private void Change(string bundle, string old, string now) => PlayedGame.Change(_content, bundle, old, now);
}

using System.Xml;
using Tillory.Service.Loading;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Tests;

/// <summary>The ways through the game: from the first start to the menu and back.</summary>
public sealed class JourneyTests : PlayedGame
{
    [Fact]
    public void A_new_player_sees_the_comic_and_cooks_and_the_next_start_leads_on_from_there()
    {
        Start();
        Until("Skip");
        Press("Film");
        Assert.Equal(2, Scenes.Find<ComicsFilm>()!.Pictures.Count(static picture => picture.Node.Active));
        Press("Skip");
        Until("HideButton");
        Assert.Equal("Farm_America", Scenes.Active.Name);
        Assert.Contains("kitchen_america", Bundles());

        LeaveTheKitchen();
        Assert.Equal("MainMenu", Scenes.Active.Name);
        Assert.True(Scenes.Find<CommonUi>()!.IsActiveExt);

        Start();
        Until("HideButton");
        // Closing the game here costs no life, as nobody would tell.
        GameState.Instance.TutorialController.FinishTutorial("America_FirstLevel");
        int lives = GameState.Instance.LivesController.Lives;
        PressAway("HideButton");
        Wait(1);
        Assert.Equal(lives - 1, GameState.Instance.LivesController.Lives);
        Start();
        Until("HideButton");
        Assert.Equal(lives, GameState.Instance.LivesController.Lives);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_farm_wakes_up_while_the_game_starts_and_is_heard_until_it_has_opened()
    {
        Start();
        Until("Skip");
        LoadingAnimationController screen = LoadingAnimationController.Instance!;
        MainThread.Post(() => screen.PlayShowAnim(isEntry: true).Forget(screen));
        Wait(1);
        Assert.Contains("farm_wakes", Heard());
        Wait(7);
        Assert.Contains("farm_morning", Heard());
        MainThread.Post(() => screen.PlayHideAnim(isEntry: true).Forget(screen));
        Wait(4);
        Assert.DoesNotContain("farm_morning", Heard());
        Assert.Empty(Errors);
    }

    /// <summary>A bundle goes when nobody keeps it, and with it a scene that was about to open. How long a frame takes decides when it goes.</summary>
    [Theory]
    [InlineData(0.016f)]
    [InlineData(0.13f)]
    [InlineData(0.2f)]
    public void The_comic_comes_also_when_memory_is_freed_all_the_time(float frame)
    {
        Start();
        for (long end = Environment.TickCount64 + 120_000; Scenes.FindAll("Skip").Count == 0 && Environment.TickCount64 < end;)
        {
            Game.Step(1, frame);
            GC.Collect();
        }
        Assert.Empty(Errors);
        Assert.Equal("Comics", Scenes.List[^1].Name);
    }

    [Fact]
    public void Windows_open_and_close_by_their_button_the_back_key_and_a_click_beside_them()
    {
        ComeToTheMenu();
        WindowManager windows = FarmContext.Instance.WindowManager;
        foreach (Action close in (Action[])[() => Press("Close"), () => PressKey(Key.Escape), () => Game.Tap(new System.Numerics.Vector2(10, 1000))])
        {
            Press("SettingsButton");
            Wait(1);
            Assert.Equal(1, windows.ActiveWindowsCount);
            close();
            Wait(1);
            Assert.False(windows.HasWindows);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_back_key_during_a_film_reaches_nothing_below_it()
    {
        ComeToTheMenu();
        Press("SettingsButton");
        Wait(1);
        bool? isPaid = null;
        MainThread.Post(() => State.AdvertisementController.ShowRewardedVideo(AdPlacementNames.LivesRefill, isWatched => isPaid = isWatched));
        Wait(1);
        PressKey(Key.Escape);
        Wait(1);
        Assert.True(isPaid == null && Windows.HasActiveWindow<SettingsWindow>());
        Until("AdWindow/Controls/Close");
        Press("AdWindow/Controls/Close");
        Assert.True(isPaid);
        PressKey(Key.Escape);
        Wait(1);
        Assert.False(Windows.HasWindows);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_farm_that_arrives_during_a_film_is_heard_and_has_films_of_its_own()
    {
        ComeToTheMenu();
        for (int film = 0; film < 2; film++)
        {
            MainThread.Post(() => State.AdvertisementController.ShowRewardedVideo(AdPlacementNames.LivesRefill, static _ => { }));
            Wait(1);
            Assert.False(AudioSettings.IsAppVisible);
            MainThread.Post(() => State.Reload());
            Wait(1);
            Assert.True(AudioSettings.IsAppVisible);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void Whatever_the_player_presses_is_heard()
    {
        ComeToTheMenu();
        var ear = new Ear();
        Audio.Device = ear;
        foreach (string button in (string[])["SettingsButton", "MusicToggle", "Close"])
        {
            Press(button);
            Wait(1);
        }
        Assert.Equal(["button_click", "window_open", "toggle", "button_click", "window_close"], ear.Heard);
    }

    [Theory]
    [InlineData("scene_start", "HideButton")]
    [InlineData("scene_farm_america", "HideButton")]
    [InlineData("windows_farm", "HideButton")]
    [InlineData("scene_loading", "HideButton")]
    public void When_something_is_missing_the_player_is_told_and_can_try_again(string bundle, string then)
    {
        string content = Path.Combine(Data, "content"), missing = Path.Combine(content, bundle + ".bundle");
        Directory.CreateDirectory(content);
        foreach (string file in Directory.GetFiles(ContentFolder())) File.CreateSymbolicLink(Path.Combine(content, Path.GetFileName(file)), file);
        File.Delete(missing);
        Start(content);
        Until("Skip", "ContinueButton");
        if (Scenes.FindAll("Skip").Count > 0) Press("Skip");
        Until("ContinueButton");
        Wait(1);

        File.CreateSymbolicLink(missing, Path.Combine(ContentFolder(), bundle + ".bundle"));
        Press("ContinueButton");
        Until("Skip", then);
        if (Scenes.FindAll("Skip").Count > 0) Press("Skip");
        Until(then);
        Assert.False(FarmContext.Instance.WindowManager.HasActiveWindow<ConnectionErrorWindow>());
        Assert.NotEmpty(Errors);
    }

    [Theory]
    [InlineData("from a newer game", "InstallButton", "Common.ForceUpdateWindow.SaveFromFuture")]
    [InlineData("on a full disk", "ContinueButton", "MainMenu.SaveWarning.NotSaved")]
    [InlineData("cut in half", "ContinueButton", "MainMenu.SaveWarning.Lost")]
    public void What_is_wrong_with_the_saved_game_is_told_in_the_menu(string save, string button, string message)
    {
        string file = Path.Combine(Data, "save.xml"),
            good = """<root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/></root>""";
        File.WriteAllText(file + ".latest", good);
        File.WriteAllText(file, save switch
        {
            "from a newer game" => """<root client="99000000" version="99"/>""",
            "cut in half" => good[..50],
            _ => good,
        });
        if (save == "on a full disk") Directory.CreateDirectory(file + ".tmp");   // nothing can be written there

        Start();
        Until(button);
        Assert.Equal("MainMenu", Scenes.Active.Name);
        string text = GameState.Instance.LocaleController.Trans(message);
        Assert.Contains(Scenes.FindAll<Label>(), label => label.Text == text);
    }

    /// <summary>Nobody can play on without an update. Where the game knows no page that has it, its button leads out, as the back key always does.</summary>
    [Theory]
    [InlineData("", "Button", "Common.ForceUpdateWindow.Quit", true)]
    [InlineData("", "Escape", "Common.ForceUpdateWindow.Quit", true)]
    [InlineData("https://example.com/", "Button", "Common.ForceUpdateWindow.Install", false)]
    public void Whoever_must_update_is_not_locked_in(string page, string pressed, string button, bool quits)
    {
        ComeToAnUpdate();
        Scenes.Find<ForceUpdateWindow>()!.Controller.ForceHide();
        Windows.ShowWindowNoWait<ForceUpdateWindow>(window => window.Init(page, ForceUpdateReason.DeprecatedClientVersion));
        Wait(1);
        string opened = "";
        Links.Opener = address => opened = address.AbsoluteUri;
        Assert.Equal(State.LocaleController.Trans(button), Scenes.FindAll("InstallText")[0].Get<Label>()!.Text);
        Assert.Equal(quits, Scenes.FindAll("Source").Count > 0);
        if (pressed == "Button") Press("InstallButton");
        else PressKey(Key.Escape);
        Assert.Equal((page, quits), (opened, App.WantsToQuit));
    }

    private void ComeToAnUpdate()
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"), """<root client="99000000" version="99"/>""");
        Start();
        Until("InstallButton");
    }

    /// <summary>Each place brings its own pictures and sounds, takes them along, and leaves nothing behind, however often the player comes.</summary>
    [Fact]
    public void Farms_and_the_menu_hold_only_what_is_theirs()
    {
        WeakReference firstKitchen = ComeToTheMenu();
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);   // nobody leaves in the middle of a lesson
        var visits = new List<(string Place, string Assets, long Memory)>();
        foreach (string place in Enumerable.Repeat((string[])["America", "Sunny", "Menu"], 5).SelectMany(static places => places))
        {
            GoTo(place);
            Wait(1);
            Assets.UnloadUnused();
            Wait(1);   // a bundle goes when nobody knows it any more
            visits.Add((place, string.Join('\n', Bundles().Concat(PicturesAndSounds())), GC.GetTotalMemory(true)));
        }
        Assert.False(firstKitchen.IsAlive);
        Assert.DoesNotContain("kitchen_", visits[^1].Assets);
        foreach (var place in visits.GroupBy(static visit => visit.Place))
        {
            (_, string assets, long memory) = place.ElementAt(1);
            Assert.Equal(assets, place.Last().Assets);
            Assert.InRange(place.Last().Memory, 0, memory + 200_000);
            foreach (string other in (string[])["America", "Sunny"])
                if (other != place.Key) Assert.DoesNotContain(other, assets, StringComparison.OrdinalIgnoreCase);
        }
        Assert.Empty(Errors);
    }

    /// <summary>To the first level of a farm, as if the player had come as far as that, or to the menu.</summary>
    private void GoTo(string place)
    {
        LoadingService loading = FarmContext.Instance.LoadingService;
        MainThread.Post(() =>
        {
            if (place == "Menu")
            {
                loading.LoadMainMenu();
                return;
            }
            var progress = new XmlDocument();
            progress.LoadXml($"<progress farm='{place}' level='1'/>");
            State.ProgressController.Load(progress.DocumentElement!);
            State.LevelController.StartLevel(new LevelId(place, 0), [], false);
            loading.LoadFarm(place);
        });
        Until(place == "Menu" ? "PlayButton" : "HideButton");
    }

    private static IEnumerable<string> Heard() =>
        Scenes.FindAll<SoundSource>().Where(static source => source.IsPlaying).Select(static source => source.Clip!.Name);

    private static IEnumerable<string> PicturesAndSounds() =>
        Assets.LoadedBundles.SelectMany(static bundle => bundle.LoadedAssets)
            .Where(static asset => asset is Texture or SoundClip)
            .Select(static asset => asset.Address)
            .Order();

    private static IEnumerable<string> Bundles() => Assets.LoadedBundles.Select(static bundle => bundle.Name).Order();

    /// <returns>The kitchen on the way there.</returns>
    private WeakReference ComeToTheMenu()
    {
        Start();
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        var kitchen = new WeakReference(Scenes.Find<FarmStarter>());
        LeaveTheKitchen();
        return kitchen;
    }

    /// <summary>Looks at the goals, begins, learns what there is to learn, and gives up.</summary>
    private void LeaveTheKitchen()
    {
        Until("HideButton");
        PressAway("HideButton");
        for (Wait(1); Pupil.IsInLesson; Wait(.5f)) Pupil.Tap(Game);
        Press("PauseButton");
        Wait(1);
        Press("ExitButton");
        Wait(2);
        Press("Close");
        Until("PlayButton");
    }
}

namespace Tillory.Tests;

public sealed class PlayWindowTests : IDisposable
{
    private const string Boosters = """
        <boosters><boosters><booster type="Shield" amount="2" unlocked="true" shown_menu="true"/><booster type="Zen" unlocked="true" shown_menu="true"/></boosters></boosters>
        """;

    private MenuGame _game = null!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_buys_boosters_chooses_some_and_begins()
    {
        Open(level: 9, Boosters + """<balance soft="300"/>""");
        BoosterInfo zen = _game.State.DefsController.GetBoosterInfo(BoosterType.Zen)!;
        _game.Press("Shield/Toggle");
        _game.Press("Shield/Toggle");
        Assert.False(Button(BoosterType.Shield).IsActive);
        _game.Press("Shield/Toggle");

        Assert.Equal("booster_zen_disabled", PictureOf(BoosterType.Zen));
        _game.Press("Zen/Toggle");
        _game.Press("Panel/Buy");
        Assert.Equal("booster_zen", PictureOf(BoosterType.Zen));
        Assert.Equal((300 - zen.PriceSoft, zen.BuyAmount),
            (_game.State.BalanceController.Soft, _game.State.BoostersController.GetBoosterAmount(BoosterType.Zen)));
        Assert.False(_game.Windows.HasActiveWindow<BuyBoosterWindow>() || Button(BoosterType.Zen).IsActive);

        _game.Press("NextLevel/Play");
        _game.Until("HideButton");
        Assert.Equal((new LevelId("America", 9), false), (_game.State.LevelController.CurLevelId, _game.Windows.HasActiveWindow<PlayWindow>()));
        Assert.Equal([new ActiveLevelBooster(LevelBoosterContextType.Regular, BoosterType.Shield)], _game.State.LevelController.ActiveLevelBoosters);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Whoever_has_too_little_for_a_booster_or_a_level_is_shown_where_to_get_it()
    {
        Open(level: 9, Boosters + """<balance soft="10"/><lives lives="0"/>""");
        _game.Press("Zen/Toggle");
        _game.Press("Panel/Buy");
        Assert.Equal((10, 0), (_game.State.BalanceController.Soft, _game.State.BoostersController.GetBoosterAmount(BoosterType.Zen)));
        Assert.True(_game.Windows.HasActiveWindow<ShopWindow>());

        _game.Windows.HideAllWindows(force: true);
        _game.Press("PlayButton");
        _game.Press("NextLevel/Play");
        Assert.True(_game.Windows.HasActiveWindow<BuyLivesWindow>() && _game.Windows.HasActiveWindow<PlayWindow>());
        Assert.Null(_game.State.LevelController.CurLevelId);
    }

    /// <summary>Two for each film, and one when only one is missing.</summary>
    [Fact]
    public void Films_bring_all_lives_and_lead_back_to_the_level()
    {
        Open(level: 9, """<lives lives="0"/>""");
        _game.State.AdvertisementController.ActiveProvider = new WatchedAds();
        _game.Press("NextLevel/Play");
        foreach (int lives in (int[])[2, 4, 5])
        {
            _game.Press("WatchAd/Watch");
            Assert.True(_game.Windows.HasActiveWindow<RewardWindow>());
            _game.Wait(2);
            _game.Press("Claim");
            _game.Wait(3);
            Assert.Equal(lives, _game.State.LivesController.Lives);
            Assert.IsType<BuyLivesWindow>(_game.Windows.CurrentWindow?.Window);
        }
        _game.Press("BuyLivesWindow/Full/Play");
        Assert.IsType<PlayWindow>(_game.Windows.CurrentWindow?.Window);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_film_before_a_level_is_no_longer_offered_when_the_last_one_of_the_day_was_watched_for_something_else()
    {
        _game = new MenuGame("""farm="Sunny" level="11" """, """<lives lives="0"/>""");
        AdvertisementController ads = _game.State.AdvertisementController;
        _game.CountFilms(7);
        OpenLevelWithAd();
        Assert.Single(Scenes.FindAll("Boosters/AdBooster"));

        _game.Press("NextLevel/Play");
        _game.Press("WatchAd/Watch");
        _game.Wait(12);   // as long as any film
        _game.Press("Close");
        _game.Until(() => !ads.IsShowingAd);
        Assert.Empty(Scenes.FindAll("Boosters/AdBooster"));
    }

    [Theory]
    [InlineData("a tutorial", LevelBoosterContextType.Tutorial)]
    [InlineData("an hour of it", LevelBoosterContextType.Unlimited)]
    [InlineData("an ad", LevelBoosterContextType.Ad)]
    public void A_booster_that_costs_nothing_replaces_the_players_own_and_stays(string gift, LevelBoosterContextType context)
    {
        _game = new MenuGame("""farm="Sunny" level="11" """, Boosters);
        _game.State.DefsController.SetFeatureOverride("AdBooster", true);
        _game.State.AdvertisementController.ActiveProvider = new WatchedAds();
        OpenLevelWithAd();
        _game.Press("Shield/Toggle");
        Assert.Equal(LevelBoosterContextType.Regular, Button(BoosterType.Shield).ContextType);
        BoostersController boosters = _game.State.BoostersController;
        switch (gift)
        {
            case "a tutorial":
                _game.Windows.HideAllWindows(force: true);
                boosters.ForceActivateTutorialBooster(BoosterType.Shield);
                OpenLevelWithAd();
                break;
            case "an hour of it":
                boosters.AddUnlimitedBooster(BoosterType.Shield, TimeDelta.FromMin(60), "test");
                Assert.Equal("1:00", Button(BoosterType.Shield).BoosterTimeText.Text);
                break;
            default:
                Chance.Game = new Chance(3);   // draws the shield
                _game.Press("Boosters/AdBooster");
                Assert.Empty(Scenes.FindAll("Boosters/AdBooster"));
                break;
        }
        Button(BoosterType.Shield).Toggle();
        Assert.Equal(context, Button(BoosterType.Shield).ContextType);
    }

    [Fact]
    public void A_machine_that_arrives_while_the_player_looks_at_the_level_comes_along()
    {
        Open(level: 12, "");
        _game.State.UpgradesDeliveryController.TryStartDelivery("America", "BreadOven", 1, 0);
        PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddHours(3));
        _game.Wait(1);
        _game.Press("NextLevel/Play");
        _game.Wait(2);
        _game.Press("Claim");
        _game.Until("HideButton");
        Assert.Equal((new LevelId("America", 12), 1),
            (_game.State.LevelController.CurLevelId, _game.State.UpgradesController.GetCurUpgradeLevel("America", "BreadOven")));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_machine_that_has_arrived_comes_along_to_the_very_last_level_which_a_story_begins()
    {
        _game = new MenuGame("farm=\"Beach\" level=\"49\"");
        LevelId last = _game.State.ProgressController.LevelToPlay;
        _game.State.UpgradesDeliveryController.TryStartDelivery(last.FarmName, "Fryer", 1, 0);
        PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddHours(3));
        _game.PressAway("GoOn");
        _game.Until("NextLevel/Play", "HideButton");
        _game.Wait(1);
        _game.Press("NextLevel/Play");
        _game.Wait(2);
        _game.Press("Claim");
        _game.Until("HideButton");
        Assert.Equal((last, 1), (_game.State.LevelController.CurLevelId, _game.State.UpgradesController.GetCurUpgradeLevel(last.FarmName, "Fryer")));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(2, "Panel/Use", true, 2, 0)]
    [InlineData(0, "Panel/Buy", true, 3, 1)]
    [InlineData(2, "Panel/Close", false, 2, 0)]
    public void Whoever_keeps_losing_is_offered_a_booster_for_another_try(int owned, string answer, bool isTaken, int ownedThen, int packsBought)
    {
        Open(level: 11, Boosters.Replace("type=\"Zen\"", $"type=\"Zen\" amount=\"{owned}\"") + """
            <balance soft="300"/><booster_suggestion><level_loss level_type="Regular" level_loss_count="5"/></booster_suggestion>
            """);
        _game.Press("NextLevel/Play");
        _game.Until("HideButton");
        _game.PressAway("HideButton");
        _game.Press("PauseButton");
        _game.Press("ExitButton");
        Assert.True(_game.Windows.HasActiveWindow<BoosterSuggestionWindow>());

        _game.Press(answer);
        _game.Until("NextLevel/Replay");
        int price = _game.State.DefsController.GetBoosterInfo(BoosterType.Zen)!.PriceSoft;
        Assert.Equal((isTaken, ownedThen), (Button(BoosterType.Zen).IsActive, _game.State.BoostersController.GetBoosterAmount(BoosterType.Zen)));
        Assert.Equal(300 - packsBought * price, _game.State.BalanceController.Soft);
        Assert.Empty(_game.Errors);
        _game.Wait(1);
        _game.Press("Panel/Close");
        _game.Until("PlayButton");

        // The menu opens the same window, and nothing of the loss comes back with it.
        _game.Wait(1);
        _game.Windows.HideAllWindows(force: true);
        var ear = new Ear();
        Audio.Device = ear;
        _game.Press("PlayButton");
        Assert.Equal(["button_click", "window_open"], ear.Heard);
    }

    [Fact]
    public void After_the_last_level_there_are_suns_to_play_for()
    {
        _game = new MenuGame(PlayedGame.Won);
        _game.Press("PlayButton");
        Assert.Single(Scenes.FindAll("Reward/Suns"));
        Assert.Empty(Scenes.FindAll("Panel/AllDone"));
    }

    [Fact]
    public void A_booster_of_later_levels_answers_with_a_no()
    {
        Open(level: 5, "");
        var ear = new Ear();
        Audio.Device = ear;
        _game.Press("Zen/Toggle");
        Assert.Equal(["not_yet"], ear.Heard);
        Assert.False(Button(BoosterType.Zen).IsActive || _game.Windows.HasActiveWindow<BuyBoosterWindow>());
    }

    private static string? PictureOf(BoosterType type)
    {
        WindowBoosterButton button = Button(type);
        Assert.NotEqual(button.BoosterIcon.Enabled, button.BoosterIconAnim.Node.Active);
        return (button.BoosterIcon.Enabled ? button.BoosterIcon.Sprite : button.BoosterIconAnim.Player.Slot(button.BoosterIconSlotName)!.Picture)?.Name;
    }

    private static WindowBoosterButton Button(BoosterType type) => Scenes.FindAll<WindowBoosterButton>().Single(button => button.BoosterType == type);

    private void OpenLevelWithAd()
    {
        FarmController farms = _game.State.FarmController;
        LevelId level = Enumerable.Range(0, farms.GetTotalFarmLevels("Sunny"))
            .Select(static index => new LevelId("Sunny", index))
            .First(level => farms.GetLevelInfoById(level)!.HasAdBooster);
        MainThread.Post(() => new CommonWindowHelper(_game.Windows).TryShowPlayWindow(level));
        _game.Until("PlayWindow");
        _game.Wait(.6f);
    }

    private void Open(int level, string save)
    {
        _game = new MenuGame($"""farm="America" level="{level}" """, save);
        _game.Press("PlayButton");
    }
}

using System.Numerics;
using System.Security;
using System.Text.Json;
using QN.Bundles;
using QN.Bundles.Exceptions;

namespace Tillory.Tests;

/// <summary>What the menu sells, hands over and asks.</summary>
public sealed class MenuTests : PlayedGame
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void What_the_player_is_owed_comes_once_wherever_the_game_is_closed(int closedAtWindow)
    {
        ComeToTheMenu("""
            <balance soft="50"/><compensations><compensation soft="30"/></compensations>
            <update last_version="0.30.0"><new_currency_conversion_info old_soft_amount="1" old_hard_amount="2" new_currency_amount="700"/></update>
            """);
        int gift = State.DefsController.UpdateInfo.RewardInfos.Find(static reward => reward.Cohort == "update_regular")!.RewardInfo.Soft;
        for (int window = 1; window < closedAtWindow; window++) AnswerWindow();
        if (closedAtWindow > 0)
        {
            Wait(1);
            Start();
            Until("PlayButton");
        }
        AnswerWindows();
        Assert.Equal(50 + 30 + gift + 700, State.BalanceController.Soft);
        Assert.False(State.RewardController.HasPendingRewardInfo);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Whoever_leaves_the_menu_is_not_followed_by_its_windows()
    {
        ComeToTheMenu("""<update last_version="0.30.0"/>""");
        Wait(1);
        Assert.True(Windows.HasActiveWindow<UpdateRewardWindow>());
        MainThread.Post(() =>
        {
            State.LevelController.StartLevel(State.ProgressController.NextRegularLevelId, [], false);
            FarmContext.Instance.LoadingService.LoadFarm("America");
        });
        Until("HideButton");
        Wait(2);
        Assert.False(Windows.HasActiveWindow<RewardWindow>());
        Assert.True(State.RewardController.HasPendingRewardInfo);
        Assert.Empty(Errors);
    }

    [Fact]
    public void What_appears_in_the_open_menu_works_like_all_the_rest()
    {
        ComeToTheMenu("");
        Assert.True(new Node("Late").Add<PlayerStateMainMenuHandler>().IsInit);
    }

    [Theory]
    [InlineData(false, "Plug")]
    [InlineData(true, "Chests")]
    public void A_full_disk_is_no_silent_network(bool isDiskFull, string shown)
    {
        ComeToTheMenu("");
        Exception? error = isDiskFull ? new CheckDiskSpaceException(new CheckDiskSpaceResult(1, 0, 0)) : null;
        Windows.ShowWindowNoWait<ConnectionErrorWindow>(window => window.Init(important: false, null, error));
        Until("ContinueButton");
        Assert.Equal(shown, Assert.Single(Scenes.FindAll("Plug").Concat(Scenes.FindAll("Chests"))).Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_for_comes_once_also_when_the_game_is_closed_before(bool isClosed)
    {
        ComeToTheMenu("""<balance soft="50"/>""");
        State.ShopController.Store = new FreeStore();
        Press("OpenShop");
        Wait(1);
        ShopSoftPackInfo pack = State.ShopController.SoftPacks[State.ShopController.CommonInfo.InitShowPackIndex2];
        Press("FirstPack/Buy");
        Press("Buy");
        Wait(1);
        Assert.True(Windows.HasActiveWindow<SuccessfulPurchaseWindow>());
        if (isClosed)
        {
            Start();
            Until("PlayButton");
        }
        AnswerWindows();
        Assert.Equal(50 + pack.Soft, State.BalanceController.Soft);
        Assert.True(State.ShopController.IsPayer);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Whoever_achieves_something_is_told_once_nobody_waits_for_food()
    {
        ComeToTheMenu("");
        var banner = Scenes.Find<AchievementBanner>()!;
        State.LevelController.StartLevel(State.ProgressController.NextRegularLevelId, [], false);
        State.BalanceController.AddSoft(State.AchievementsController.GetAchievementInfo(AchievementType.SoftCollected)!.TargetValue, "test");
        Wait(1);
        Assert.False(banner.Plate.Active);
        State.LevelController.FinishLevel(false, 0);
        Wait(1);
        Assert.True(banner.Plate.Active);
        Assert.Equal(State.LocaleController.Trans("Achievements.SoftCollected.Title"), banner.TitleText.Get<Label>()!.Text);
        Wait(5);
        Assert.False(banner.Plate.Active);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(-1, 2)]
    public void Lives_cost_what_the_window_says_and_whoever_has_less_comes_to_the_shop(int more, int livesAfterwards)
    {
        ComeToTheMenu("""<lives lives="2" migrated_0200="true"/>""");
        State.BalanceController.TrySubSoft(State.BalanceController.Soft, "test");
        State.BalanceController.AddSoft(State.LivesController.RestoreLivesPrice + more, "test");
        Press("AddLives");
        Wait(1);
        Press("Refill");
        Wait(1);
        Assert.Equal(livesAfterwards, State.LivesController.Lives);
        Assert.Equal(livesAfterwards == 5 ? 0 : State.LivesController.RestoreLivesPrice - 1, State.BalanceController.Soft);
        Assert.Equal(livesAfterwards != 5, Windows.HasActiveWindow<ShopWindow>());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Everything_speaks_the_language_that_the_player_chooses()
    {
        ComeToTheMenu();
        Press("SettingsButton");
        Wait(1);
        Press("Language");
        Wait(1);
        Press("Language2");
        Wait(1);
        Assert.Contains(Scenes.FindAll<Label>(), static label => label.Text == "Настройки");
        Assert.Contains(Scenes.FindAll<Label>(), static label => label.Text == "Уровень 4");
        Start();
        Until("PlayButton");
        Assert.Equal(SystemLanguage.Russian, State.LocaleController.CurrentLocale);
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_offer_comes_by_itself_and_warns_before_it_goes_for_good()
    {
        ComeToTheMenu(level: 9, build: BuildType.INT);
        Wait(1);
        Assert.True(Windows.HasActiveWindow<StarterPackWindow>());
        Press("Small/Buy");
        Press("Buy");
        AnswerWindow();
        Wait(1);
        Assert.Equal(["Big"], Scenes.FindAll<StarterPackBundleView>().Select(static bundle => bundle.Node.Name));

        State.TimeController.CheatAddDays(3);
        Wait(1.5f);
        foreach (string answer in (string[])["No", "Yes"])
        {
            Assert.True(Windows.HasActiveWindow<StarterPackWindow>());
            PressKey(Key.Escape);
            Wait(1);
            Press(answer);
            Wait(1);
        }
        Assert.False(Windows.HasWindows);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_new_machine_arrives_before_anything_is_offered()
    {
        ComeToTheMenu("""<upgrades><farm name="America"><upgrade name="Stove"/></farm></upgrades>""", level: 9, build: BuildType.INT);
        Wait(1);
        Assert.True(Windows.HasActiveWindow<UpgradesDeliveryWindow>());
        Assert.False(State.StarterPackController.HasActiveStarterPack);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("""<upgrades><farm name="America"><upgrade name="Stove"/></farm></upgrades>""")]
    [InlineData("""<lives level_paid="true"/>""")]
    public void What_comes_over_the_play_button_is_not_answered_by_a_tap_that_was_meant_for_that(string save)
    {
        ComeToTheMenu(save, level: 9);
        Vector2 play = Camera.Main!.ToScreen(Scenes.FindAll("PlayButton")[0].Position);
        Until(() => Windows.CurrentWindow != null);
        Wait(.8f);
        Game.Tap(play);
        Wait(4);
        Assert.True(Windows.CurrentWindow is { IsVisible: true, Window: UpgradesDeliveryWindow or InformationWindow });
        Game.Tap(play);
        Wait(4);
        Assert.False(Windows.HasWindows);
    }

    /// <summary>The gift was opened on the map.</summary>
    [Fact]
    public void Whoever_comes_home_from_a_won_road_is_offered_nothing()
    {
        ComeToTheMenu("""<strike_event><active_state id="road" finish_reason="2"/></strike_event>""", level: 9, build: BuildType.INT);
        Wait(1);
        Assert.False(Windows.HasWindows);
        Assert.False(State.StrikeEventController.HasActiveEvent);
        Assert.Empty(Errors);
    }

    /// <summary>The next time only one that belongs to the menu has it.</summary>
    [Fact]
    public void A_large_sale_has_its_button_as_soon_as_it_begins()
    {
        ComeToTheMenu();
        FarmContext.Instance.ConfigsLoader.GetLatest<SalesConfig>()!.SaleInfos.Add(Configure(new SaleInfo(),
            "<sale name='Fair' view_id='market' enabled='true' trigger='AfterLevelLoss' duration='1d' is_event='true' price_soft='5' boosters='Zen:3'/>"));
        Time.RealClock = static () => Time.UnscaledNow;   // the menu looks at it once a second
        Assert.True(State.SalesController.TryStartSales(SaleTriggerType.AfterLevelLoss));
        Wait(1.5f);
        Assert.True(Scenes.Find<MainMenuEventSaleButton>()!.Button.Node.Active);
        AnswerWindows();
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Wait(.2f);
        Until("PlayButton");
        Assert.False(Scenes.Find<MainMenuEventSaleButton>()!.Button.Node.Active);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Where_nobody_can_pay_nothing_is_offered_and_only_the_basket_is_given()
    {
        ComeToTheMenu("""<balance soft="50"/>""", level: 9);
        Wait(1);
        Assert.False(Windows.HasActiveWindow<StarterPackWindow>());
        AnswerWindows();
        Press("OpenShop");
        Wait(1);
        Assert.Equal(["Free"], Prices());
        Press("Gift/Buy");
        AnswerWindows();
        Assert.Equal((350, false), (State.BalanceController.Soft, State.ShopController.IsPayer));
        Press("OpenShop");
        Wait(1);
        Assert.DoesNotContain("$", Assert.Single(Prices()));
        Press("Gift/Buy");
        Assert.Contains(Scenes.FindAll<Label>(), static label => label.Text.StartsWith("You’ve had this one"));
        GoTo(new DateTimeOffset(2026, 5, 5, 0, 0, 0, TimeSpan.Zero));
        WaitUntil(static () => Prices() is ["Free"]);
        Assert.Equal(["Free"], Prices());
        Assert.Empty(Errors);

        static string[] Prices() => [.. Scenes.FindAll("Buy").Select(static button => button.GetBelow<Label>()!.Text)];
    }

    [Fact]
    public void Every_weekend_there_is_something_for_coins()
    {
        // The game is played on a Monday.
        double untilSaturday = TimeSpan.FromDays(5).TotalMilliseconds;
        ComeToTheMenu($"""<balance soft="651"/><time time_cheat_offset="{untilSaturday:0}"/>""", level: 30);
        Wait(1);
        Assert.True(Windows.HasActiveWindow<SaleWindow>());
        Assert.NotNull(State.SalesController.GetSaleResources("MarketDay"));
        Press("Buy");
        AnswerWindows();
        Assert.Equal((1, true), (State.BalanceController.Soft, State.LivesController.IsUnlimited));
        Assert.Empty(Errors);
    }

    [Fact]
    public void New_machines_that_fly_to_the_play_button_leave_it_as_it_was()
    {
        ComeToTheMenu("""<upgrades><farm name="America"><upgrade name="BreadOven"/><upgrade name="Chicken"/><upgrade name="bread"/></farm></upgrades>""",
            level: 6);
        Node button = Scenes.FindAll("PlayButton")[0];
        Vector2 scale = button.LocalScale;
        Assert.True(AnswerWindow());
        Wait(1);
        Assert.Equal(scale, button.LocalScale);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_click_that_meets_a_window_on_its_way_in_is_no_answer_to_it()
    {
        ComeToTheMenu();
        Vector2 languages = Screen.Size / 2;
        Press("SettingsButton");
        Until(() => Windows.CurrentWindow != null);
        Game.Tap(languages);
        Wait(1);
        Assert.IsType<SettingsWindow>(Windows.CurrentWindow?.Window);
        Game.Tap(languages);
        Wait(1);
        Assert.IsType<LanguageWindow>(Windows.CurrentWindow?.Window);
    }

    [Fact]
    public void Whoever_clicks_before_a_window_has_left_is_heard_the_second_time()
    {
        ComeToTheMenu();
        Vector2 play = Headless.PointOn("PlayButton");
        Press("SettingsButton");
        Wait(1);
        Press("Close");
        Game.Tap(play);
        Wait(.3f);
        Game.Tap(play);
        Wait(1);
        Assert.IsType<PlayWindow>(Windows.CurrentWindow?.Window);
    }

    /// <summary>On a new machine the saved game knows of it before there is anything to show.</summary>
    [Fact]
    public void Another_game_is_offered_once_its_picture_is_there()
    {
        const string config = """{"Promos":[{"PromoId":"bees","PromoProject":"bees","AppsFlyerUrl":"https://example.org","Duration":"1.00:00:00"}]}""";
        string promotion = JsonSerializer.Serialize(new { CurrentPromoId = "bees", CurrentPromoTimeEndStr = "01/01/2100", LastConfigText = config });
        ComeToTheMenu($"<cross_promo cross_promo_system_state=\"{SecurityElement.Escape(promotion)}\"/>");
        Wait(2);
        Assert.Equal((true, 0), (State.CrossPromoController.HaveActivePromo, Scenes.FindAll("OtherGame").Count));

        string folder = Directory.CreateDirectory(Path.Combine(Data, "CrossPromo", "Cache")).FullName;
        foreach (string picture in (string[])["window", "button", "title", "close", "timer"])
            File.WriteAllBytes(Path.Combine(folder, $"bees_{picture}.png"), new Pixels(60, 60, new byte[60 * 60 * 4]).ToPng());
        Until("OtherGame");
    }

    [Fact]
    public void Whoever_leaves_hears_that_the_farm_is_not_saved()
    {
        ComeToTheMenu();
        AnswerWindows();
        Directory.CreateDirectory(Path.Combine(Data, "save.xml.tmp"));   // nothing can be written there
        State.BalanceController.AddSoft(1, "test");
        Until(() => State.IsSaveFailing);
        PressKey(Key.Escape);
        Until("QuitGameWindow");
        Assert.True(Tells("MainMenu.SaveWarning.NotSaved"));

        // The player makes some room, and comes back to the open window.
        Directory.Delete(Path.Combine(Data, "save.xml.tmp"));
        Until(() => !State.IsSaveFailing);
        Wait(.1f);
        Assert.True(Tells("MainMenu.QuitGameWindow.Message"));

        bool Tells(string id) => Scenes.FindAll<Label>().Any(label => label.Text == State.LocaleController.Trans(id));
    }

    private void ComeToTheMenu(string save = "", int level = 3, BuildType build = BuildType.PRODUCTION)
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            $"""<root client="35000017" version="25"><progress farm="America" level="{level}"/><comics shown="true"/>{MenuGame.Learned}{MenuGame.Stories}{save}</root>""");
        Start();
        Configs.SetBuildType(build);
        Until("PlayButton");
    }

    private void AnswerWindows() => Until(() => !AnswerWindow(), "the last window");

    /// <summary>Presses whatever the topmost window offers, until it is gone. False when there is none.</summary>
    private bool AnswerWindow()
    {
        Wait(1);
        if (Windows.CurrentWindow is not { } window) return false;
        for (int tries = 0; tries < 60 && Windows.CurrentWindow == window; tries++, Wait(.5f))
            if (Scenes.FindAll<Button>().Find(button => button.Node.IsWithin(window.Node) && button.CanInteract && button.Node.Name != "Hurry") is { } button)
                button.OnClicked(new Touch());
        Assert.NotEqual(window, Windows.CurrentWindow);
        return true;
    }
}

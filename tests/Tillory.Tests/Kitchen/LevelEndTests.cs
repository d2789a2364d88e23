namespace Tillory.Tests;

/// <summary>The windows with which a level ends, and what they cost and bring.</summary>
public sealed class LevelEndTests
{
    private const string Level = """
        <level timer='true' time='30s' spawn='1h' wait='1h'><target type='Points' count='50'/><reward soft='70'/><orders><order><food name='milk'/></order></orders></level>
        """;

    private static GameState State => GameState.Instance;

    [Fact]
    public void A_won_level_owes_its_reward_until_the_player_goes_on()
    {
        using var game = new LevelGame(Level);
        game.Level.FarmManager.CheatWinLevel();
        game.Until(game.IsShown<WinWindow>);
        Assert.Equal((500, "level_won"), (State.BalanceController.Soft, string.Join(' ', State.RewardController.PendingRewardIds)));

        game.Wait(1);
        game.Press<WinWindow>("ContinueButton");
        Assert.Equal((570, ""), (State.BalanceController.Soft, string.Join(' ', State.RewardController.PendingRewardIds)));
        game.Until(static () => Scenes.Active.Name == "MainMenu_NoMeta");
        Assert.Equal(1, State.ProgressController.NextLevelId!.LevelIndex);
        Assert.Empty(game.Errors);
    }

    /// <summary>A window opens over machines that the player still taps, and its buttons cost and bring something.</summary>
    [Theory]
    [InlineData(true, "ContinueButton", 570)]
    [InlineData(false, "GoOn", 490)]
    [InlineData(false, "Close", 500)]
    public void Whoever_still_cooks_when_a_level_ends_decides_nothing_about_it(bool isWon, string button, int coins)
    {
        using var game = new LevelGame(Level);
        if (isWon) game.Level.FarmManager.CheatWinLevel();
        else game.Level.FarmManager.TryCheatSetTimeLeft(.1f);
        game.Until(() => game.IsShown<WinWindow>() || game.IsShown<PreLoseWindow>());
        game.Wait(1);
        game.TapAt(Scenes.FindAll(button)[0]);
        game.PressBack();
        Assert.Equal((500, isWon), (State.BalanceController.Soft, game.Result != null));

        game.Wait(.5f);
        game.Tap(button);
        Assert.Equal(coins, State.BalanceController.Soft);
    }

    /// <summary>While they cook, the sign would lie over a machine.</summary>
    [Fact]
    public void Whoever_cooks_on_a_full_disk_is_told_when_the_level_is_over()
    {
        using var game = new LevelGame(Level);
        Directory.CreateDirectory(Path.Combine(AppPaths.Data, "save.xml.tmp"));   // nothing can be written there
        State.BalanceController.AddSoft(1, "test");
        game.Until(static () => State.IsSaveFailing);
        game.Wait(.1f);
        Assert.False(Scenes.Find<SaveSign>()!.Plate.Active);
        game.Level.FarmManager.CheatWinLevel();
        game.Until(game.IsShown<WinWindow>);
        Assert.True(Scenes.Find<SaveSign>()!.Plate.Active);
    }

    [Fact]
    public void A_game_that_ends_before_the_window_opens_pays_once_in_the_menu()
    {
        using var game = new LevelGame(Level, isLast: true);
        game.Level.FarmManager.CheatWinLevel();
        Assert.True(State.Reload());
        Assert.Equal(("Sunny", 500, "level_won progress_reward"),
            (State.ProgressController.NextLevelId!.FarmName, State.BalanceController.Soft, string.Join(' ', State.RewardController.PendingRewardIds)));
        for (int visit = 0; visit < 2; visit++)
        {
            MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
            game.Wait(1);
            game.Until(static () => Scenes.Active.Name == "MainMenu_NoMeta" && !FarmContext.Instance.LoadingService.IsActive);
            Assert.Equal((600, 0), (State.BalanceController.Soft, State.RewardController.PendingRewardIds.Count));
        }
    }

    /// <summary>A button that no player sees yet.</summary>
    [Theory]
    [InlineData("NextLevel/Play", "Farm_America", 1)]
    [InlineData("Close", "MainMenu_NoMeta", null)]
    public void The_next_level_is_offered_in_the_kitchen_and_who_declines_leaves_it(string button, string scene, int? level)
    {
        using var game = new LevelGame(Level);
        Node kitchen = game.Level.PauseManager.Node;
        game.Level.FarmManager.CheatWinLevel();
        game.Until(game.IsShown<WinWindow>);
        Scenes.Find<WinWindow>()!.NextLevelButton.Node.Active = true;
        game.Press<WinWindow>("NextLevelButton");
        game.Until(game.IsShown<PlayWindow>);
        Assert.Equal((true, 570, 1), (kitchen.IsAlive(), State.BalanceController.Soft, Scenes.Find<PlayWindow>()!.NextLevelId.LevelIndex));

        game.Press<PlayWindow>(button);
        game.Until(() => !kitchen.IsAlive() && Scenes.Active.Name == scene);
        Assert.Equal(level, State.LevelController.CurLevelId?.LevelIndex);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void After_a_farms_last_level_the_player_sees_the_next_farm_and_gets_more()
    {
        using var game = new LevelGame(Level, isLast: true);
        game.Level.FarmManager.CheatWinLevel();
        game.Until(static () => Scenes.FindAll("UnlockButton").Count > 0);
        Assert.Equal(State.LocaleController.Trans("Common.FarmNames.Sunny"), Scenes.Find<WinWindowUnlockModule>()!.ItemNameText.Get<Label>()!.Text);
        // The kitchen that is left is still seen.
        Assert.Equal(0, game.Level.CurLevelInfoProvider.GetCurFoodLevel("milk"));
        game.Wait(5);
        IReadOnlyList<GiftAnimationSlot> gifts = Scenes.Find<WinWindowUnlockModule>()!.GiftAnimation.GiftAnimationSlotsContainer.ActiveSlots;
        Assert.Equal(["30", "1h 30m", "2"], gifts.Where(static gift => gift.IsShown && gift.SlotIcon != null).Select(static gift => gift.ValueText.Text));
        Assert.Equal(["level_won", "progress_reward"], State.RewardController.PendingRewardIds);

        game.Tap("UnlockButton");
        game.Wait(2);
        Assert.Equal((530, true, 5),
            (State.BalanceController.Soft, State.LivesController.IsUnlimited, State.BoostersController.GetBoosterAmount(BoosterType.Zen)));
        game.Tap("ContinueButton");
        Assert.Equal((600, 0), (State.BalanceController.Soft, State.RewardController.PendingRewardIds.Count));
        game.Until(static () => Scenes.Active.Name == "MainMenu_NoMeta");
        Assert.Empty(game.Errors);
    }

    /// <summary>Where the game wants it, the player sees what is new in the next level.</summary>
    [Theory]
    [InlineData(true, "eggs", "Fried Eggs", "Now you can serve", "fried_egg")]
    [InlineData(true, "Cow", "Daisy the Cow", "Wheat in, milk out. She makes it look easy.")]
    [InlineData(false, "eggs", "", "")]
    public void What_is_new_in_the_kitchen_is_shown_before_the_next_level(bool isWanted, string machine, string name, string text, params string[] foods)
    {
        using var game = new LevelGame(Level, farm: LevelGame.Farm.Replace($"<upgrade name='{machine}'", $"<upgrade name='{machine}' unlock_level='1'"));
        State.DefsController.SetFeatureOverride(FeatureNames.WinWindowUnlocks, isWanted);
        game.Level.FarmManager.CheatWinLevel();
        game.Until(game.IsShown<WinWindow>);
        game.Wait(3);
        WinWindowUnlockModule news = Scenes.Find<WinWindowUnlockModule>()!;
        Assert.Equal((isWanted, isWanted ? UnlockType.Upgrade : UnlockType.Unknown), (news.Root.Active, news.CurUnlockType));
        if (isWanted)
        {
            Assert.Equal((name, text), (news.ItemNameText.Get<Label>()!.Text, news.ItemDescriptionText.Get<Label>()!.Text));
            Assert.Equal(foods, UnlockedFoods.Find(State.FarmController, new LevelId("America", 1), State.UpgradesController.GetUpgradeInfo("America", machine)!));
            Assert.Equal(foods.Length, news.FoodItems.Count(static item => item.Node.Active));
            game.Tap("UnlockButton");
            game.Wait(2);
        }
        game.Tap("ContinueButton");
        game.Until(static () => Scenes.Active.Name == "MainMenu_NoMeta");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Going_on_costs_money_and_whoever_has_too_little_is_led_to_the_shop()
    {
        using var game = new LevelGame(Level);
        State.BalanceController.CheatSetSoft(15);
        game.Level.FarmManager.TryCheatSetTimeLeft(.1f);
        game.GoOnAfterLoss();
        Assert.Equal((5, 1), (State.BalanceController.Soft, game.Level.FarmManager.LoseBoostersUsedCount));

        game.Press<PreLoseWindow>("GoOn");
        game.Until(() => game.IsShown<ShopWindow>());
        Assert.Equal((5, true, false), (State.BalanceController.Soft, game.IsShown<PreLoseWindow>(), game.Level.FarmManager.IsLevelActive));
        Assert.Null(game.Result);

        // Its basket may bring unlimited lives.
        PreLoseWindow offer = Scenes.Find<PreLoseWindow>()!;
        Assert.Equal("Still missing: 50", offer.LoseBoosterDescText.Get<Label>()!.Text);
        Node cost = offer.LoseLiveBubbleRoot;
        Assert.True(cost.Active);
        State.LivesController.AddUnlimitedLives(TimeDelta.FromHours(1), "shop");
        Assert.False(cost.Active);
    }

    [Fact]
    public void The_tune_of_a_loss_gives_the_music_back_and_another_try_has_it_again()
    {
        using var game = new LevelGame(Level);
        game.Level.FarmManager.TryCheatSetTimeLeft(.1f);
        game.Until(game.IsShown<PreLoseWindow>);
        var ear = new Ear();
        Audio.Device = ear;
        game.Press<PreLoseWindow>("Close");
        game.Until(game.IsShown<PlayWindow>);
        game.Wait(10);
        Assert.Equal(["loss", "level_one"], ear.Heard.Where(static sound => sound is "loss" or "level_one"));

        Node kitchen = game.Level.PauseManager.Node;
        game.Press<PlayWindow>("NextLevel/Play");
        game.Until(() => !kitchen.IsAlive() && Scenes.Active.Name == "Farm_America");
        game.Wait(2);
        Assert.True(SoundHelper.IsMusicPlaying);
    }
}

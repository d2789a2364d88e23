namespace Tillory.Tests.Economy;

/// <summary>A player with a clock of their own, and a small game: a farm of three levels and one of two, each of which is endless too.</summary>
public abstract class EconomyTest : GameTest
{
    protected const string Lives = "<lives max_lives='5' add_live_time='30m' add_live_amount='1' level_start_cost='1'/>";

    protected static readonly DateTime Noon = new(2026, 5, 4, 12, 0, 0);

    protected EconomyTest() => EmbedGame();

    protected TestClock Clock { get; } = new(Noon);

    /// <param name="more">Takes the place of what stands here under the same path.</param>
    protected static void EmbedGame(string defs = Lives, bool isPaid = true, int americanLevels = 3, string endlessFarms = "America Sunny",
        string feature = "Comics", params IEnumerable<(string Path, string Text)> more) => Embed([.. more.UnionBy(
    [
        ("Configs/Main/DefsConfig", $"""
            <root>
              <common initial_soft='300' booster_recom_upgrades_deficit='2' booster_suggestion_on_lose_interval='2'/>{defs}
              <boosters><booster type='Shield' init_amount='2' unlock_level='America,1'/><booster type='Zen' init_amount='3' unlock_level='Sunny,1'/></boosters>
              <prelevel_recommendations>
                <level type='Points' limit='NoBurn' booster='Shield'/>
                <level type='Points' limit='None' attempts_max='1' booster='Zen'/>
                <level type='Points' limit='None' booster='Shield'/>
              </prelevel_recommendations>
              <upgrades_delivery>
                <upgrades_delivery_ads max_ads_per_delivery='2' time_skip='10m'/><step end_time='10m' soft='20'/><step end_time='20m' soft='50'/><last_step soft='90'/>
              </upgrades_delivery>
            </root>
            """),
        ("Configs/Features/FeaturesConfig",
            $"<root><features><feature name='PaidUpgrades' value='{isPaid}'/><feature name='BoosterSuggestionOnLose' value='true'/><feature name='{feature}' value='true'/></features></root>"),
        ("Configs/Locales/LocaleConfig_English", "<root><text name='Play' text='Play'/></root>"),
        ("Configs/Meta/MetaConfig", """
            <root><collectibles>
              <collectible type='Wood' initial_amount='5'/><collectible type='Nails'/><collectible type='Bricks'/><collectible type='Glass'/><collectible type='Paint'/>
            </collectibles></root>
            """),
        ("Configs/Main/FarmsConfig", "<root><farms><farm name='America'/><farm name='Sunny'/></farms></root>"),
        ("Configs/Balance/FarmConfig_America", """
            <root><farm name='America'><common cat_appear_chance='100'/><upgrades>
              <upgrade name='Tray'><levels><level/></levels></upgrade>
              <upgrade name='Cow' unlock_level='1' tractor='true'><levels><level/><level recommend_level='2' price_soft='70'/></levels></upgrade>
              <upgrade name='Oven'><levels>
                <level time='9s'/>
                <level time='8s' recommend_level='1' price_soft='100' delivery_time='30m'/>
                <level time='8s' food_price='5' unlock_level='2' recommend_level='2' price_soft='200' delivery_time='1h'/>
              </levels></upgrade>
            </upgrades></farm></root>
            """),
        ("Configs/Balance/FarmConfig_Sunny", """
            <root><farm name='Sunny'><common cat_appear_chance='50'/>
              <upgrades><upgrade name='Oven'><levels><level/><level food_price='5'/></levels></upgrade></upgrades>
            </farm></root>
            """),
        ("Configs/Balance/FarmLevelsConfig_America", $"<root><levels>{Levels(americanLevels)}</levels></root>"),
        ("Configs/Balance/FarmLevelsConfig_Sunny", $"<root><levels>{Levels(2)}</levels></root>"),
        ("Configs/Endless/EndlessConfig",
            $"<root><farms>{string.Concat(endlessFarms.Split(' ').Select(static farm => $"<farm value='{farm}'/>"))}</farms><stages><stage suns='9'/></stages><pumpkins><pumpkin><reward soft='9'/></pumpkin></pumpkins></root>"),
        .. endlessFarms.Split(' ').Select(static farm =>
            ($"Configs/Endless/EndlessFarmConfig_{farm}", $"<root><common name='{farm}'/><level_block>{Levels(2)}</level_block></root>")),
    ], static ((string Path, string Text) config) => config.Path)]);

    /// <summary>The player opens the game, after closing it if it was open, and sees the first frame.</summary>
    protected GameState Open()
    {
        GameState state = Start(clock: Clock);
        Step();
        return state;
    }

    /// <summary>The game runs on for this long. Every timer has noticed afterwards.</summary>
    protected void Pass(TimeSpan time)
    {
        Clock.Now += time;
        Step();
    }

    /// <summary>The backend lets the player in.</summary>
    /// <param name="time">As it tells it. Null when it does not.</param>
    protected static void LogIn(DateTime? time) => EventManager.Fire(new BrainCloudLoginSuccess(
        new UserInfo(server_time: time is { } told ? TimeUtils.ConvertToUnixMsTimestamp(told) : 0), ConnectorType.Anonymous));

    /// <summary>The player plays what comes next.</summary>
    protected static void Play(GameState state, bool isWon = true)
    {
        LevelId level = state.ProgressController.NextLevelId!;
        state.ProgressController.StartLevel(level);
        EventManager.Fire(new LevelStarted(level));
        state.ProgressController.FinishLevel(level, 100, isWon);
        EventManager.Fire(new LevelFinished(level, 100, [], 1, isWon, Preemptively: false, LevelLimitType.None));
    }

    private static string Levels(int count) => string.Concat(Enumerable.Repeat("<level><target type='Points' count='9'/></level>", count));
}

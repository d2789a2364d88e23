/*
 * Follows A/B tests from their config to what a player gets: which group a device falls into, what
 * the group changes in other configs, and when it leaves. A test embeds configs as text, starts
 * the game and reads the controllers; a second Start plays the part of a later session, often with
 * other configs embedded in between. What the first session stored then meets the new tests.
 */
namespace Tillory.Tests.Config;

public sealed class ABTestTests : GameTest
{
    /// <summary>
    /// The range 0 to f takes in any hexadecimal digit, so whatever id the device has, it lands in
    /// "hot".
    /// </summary>
    private const string Soup = "<test name='soup' enabled='true'><group name='hot' cohort_min_value='0' cohort_max_value='f'/></test>";
    /// <summary>
    /// Neither enabled nor given a range, so a player gets into "thick" only by a migration.
    /// </summary>
    private const string Stew = "<test name='stew'><group name='thick'/></test>";
    private const string Defs = "<root><common initial_soft='100' serve_add='0.5'/><lives max_lives='5'/></root>";

    [Fact]
    public void A_device_stays_in_its_groups()
    {
        // Test "a" splits two digits of the id in half, test "b" its first digit. The four groups
        // are listed under overrides because AllGroupNames is what the test reads.
        Embed(Tests("""
            <test name="a" enabled="true" length="2"><group name="a1" cohort_min_value="00" cohort_max_value="7f"/><group name="a2" cohort_min_value="80" cohort_max_value="ff"/></test>
            <test name="b" enabled="true" start_digit="0"><group name="b1" cohort_min_value="0" cohort_max_value="7"/><group name="b2" cohort_min_value="8" cohort_max_value="f"/></test>
            <overrides><group name="a1"/><group name="a2"/><group name="b1"/><group name="b2"/></overrides>
            """));
        string id = Start().ABTestController.Id;
        string groups = GameState.Instance.ABTestController.AllGroupNames;
        // The id differs between devices, so either half is accepted; what counts is that id and
        // groups are the same after the profile is reset.
        Assert.Matches("^a[12], b[12]$", groups);

        GameState.Instance.ResetProfile();
        Assert.Equal((id, groups), (Start().ABTestController.Id, GameState.Instance.ABTestController.AllGroupNames));
    }

    [Fact]
    public void A_bad_patch_costs_only_itself()
    {
        // The first three patches fail, each in its own way, and the rest must still be applied in
        // order. The fourth selects all attributes of both elements and sets them to 7; the fifth
        // then raises initial_soft to 300, with the root's name in other letters. A path that
        // finds nothing is no error, and a patch for the variant "hard" leaves the plain config
        // alone.
        Embed(("Configs/Main/DefsConfig", Defs), Tests($"""
            {Soup}
            <overrides><group name="hot">
              <override config_name="DefsConfig" name="common" value="an element has no value"/>
              <override config_name="DefsConfig" name="common/@[" value="no path"/>
              <override config_name="DefsConfig" name="count(common)" value="no nodes"/>
              <override config_name="DefsConfig" name="*[@initial_soft or @max_lives]/@*" value="7"/>
              <override config_name="DefsConfig" name="ROOT/common/@initial_soft" value="300"/>
              <override config_name="DefsConfig" name="common/@nothing" value="1"/>
              <override config_name="DefsConfig" config_variant="hard" name="common/@initial_soft" value="1"/>
            </group></overrides>
            """));
        DefsController defs = Start().DefsController;
        // 300 comes from the fifth patch, and both sevens from the fourth: serve_add is changed
        // too, as it sits beside initial_soft.
        Assert.Equal((300, 7f, 7), (defs.InitialSoft, defs.CommonServeAdd, defs.LivesInfo.MaxLives));
        // The text between the first quotes of a message is the path that failed, so this also
        // checks that the other four patches raised nothing.
        Assert.Equal(["common", "common/@[", "count(common)"],
            Log.Exceptions.Select(static exception => Assert.IsType<AbTestOverrideException>(exception.InnerException).Message.Split('"')[1]));
    }

    [Fact]
    public void What_a_group_changes_leaves_with_it()
    {
        Embed(("Configs/Main/DefsConfig", Defs), Tests($"""
            {Soup}
            <overrides><group name="hot"><override config_name="DefsConfig" name="common/@initial_soft" value="300"/></group></overrides>
            """));
        GameState state = Start();
        Assert.Equal(300, state.DefsController.InitialSoft);

        // "cold" is not among the groups of the test, yet the change is accepted. It works as a
        // way out of "hot", and the configs have to be refreshed before the old value of 100 is
        // back.
        Assert.True(state.ABTestController.TryCheatChangeActiveTestGroup("soup", "cold"));
        state.TryRefreshConfigs();
        Assert.Equal(100, state.DefsController.InitialSoft);
    }

    [Fact]
    public void Two_variants_may_change_places()
    {
        // The two replacements point at each other. 900 shows that a lookup takes one step, from
        // the plain config to "rich", and does not go on from there back to the plain one.
        Embed(("Configs/Main/DefsConfig", Defs), ("Configs/Main/DefsConfig_rich", "<root><common initial_soft='900'/></root>"), Tests($"""
            {Soup}
            <overrides><group name="hot"><replace_config name="DefsConfig" new_variant="rich"/><replace_config name="DefsConfig" old_variant="rich"/></group></overrides>
            """));
        GameState state = Start();
        Assert.Equal(900, state.DefsController.InitialSoft);
        Assert.Equal("rich", state.ABTestController.GetActiveConfigVariantOverride("DefsConfig", null));
    }

    /// <summary>
    /// Columns two and three differ on purpose: a test can be active while its group's overrides
    /// are switched off, and a group marked persist stays after its test is over or when a
    /// migration leads into a test that is not enabled. Without persist, a test that is no longer
    /// enabled takes its group along.
    /// </summary>
    [Theory]
    // The player is in the group "hot" of the test "soup". Then the tests change.
    [InlineData(Soup + "<overrides><group name='hot'/></overrides>", "soup hot", "hot")]
    [InlineData("<test name='soup'/><overrides><group name='hot'/></overrides>", "", "")]
    [InlineData("<test name='soup' enabled='true' start_time='2000-01-01' end_time='2000-01-02 10-00'/><overrides><group name='hot' persist='true'/></overrides>", "", "hot")]
    [InlineData(Soup + "<overrides><group name='hot' enabled='false'/></overrides>", "soup hot", "")]
    [InlineData(Stew + "<migrations><migration old_test_name='soup' old_group_name='hot' new_test_name='stew' new_group_name='thick'/></migrations>"
        + "<overrides><group name='thick' persist='true'/></overrides>", "", "thick")]
    [InlineData(Soup + "<migrations><migration old_test_name='soup' old_group_name='hot' new_test_name='soup' new_group_name='cold'/></migrations>"
        + "<overrides><group name='cold'/></overrides>", "soup cold", "cold")]
    [InlineData(null, "soup hot", "hot")]   // nobody knows whether it is over
    public void Players_follow_their_tests(string? tests, string active, string groups)
    {
        Embed(Tests(Soup + "<overrides><group name='hot'/></overrides>"));
        Start();
        // No test config at all is not the same as an empty one: with the config missing, the
        // player keeps test and group.
        if (tests == null) Embed();
        else Embed(Tests(tests));
        ABTestController after = Start().ABTestController;
        Assert.Equal((active, groups), (string.Join(", ", after.ActiveTests.Select(static test => $"{test.Key} {test.Value}")), after.AllGroupNames));
    }

    [Fact]
    public void A_device_can_be_put_into_a_group_at_any_time()
    {
        // Has to be stored before the start, for the device override is matched against the id
        // "tester".
        FarmContext.DeviceStorage.SetString("test_id", "tester");
        Embed(Tests("""
            <device_overrides><device_override id="tester" test_name="soup" new_group_name="cold"/></device_overrides>
            <test name="soup" enabled="true" start_time="2000-01-01" end_time="2000-01-02"><group name="hot" cohort_min_value="0" cohort_max_value="f"/><group name="cold"/></test>
            <overrides><group name="cold"/></overrides>
            """));
        ABTestController tests = Start().ABTestController;
        int left = 0;
        tests.OnTestRemoved.Subscribe(this, _ => left++);
        // The test ended in 2000, so an ordinary player would not be in it. Eleven seconds of play
        // must not remove one who was put there by the override.
        Step(seconds: 11, frames: 3);
        Assert.Equal(("cold", 0), (tests.ActiveTestGroups, left));
        // In a production build the override has no effect, and the test that is over stays empty.
        Assert.Empty(Start(BuildType.PRODUCTION).ABTestController.ActiveTests);
    }

    [Fact]
    public void A_campaign_brings_its_own_tests()
    {
        // "winter" names a variant for which no config is embedded, while "spring" and "summer"
        // share one that is.
        Embed(
            ("Configs/Main/ABTestConfigSelectorConfig",
                "<root><payers/><af_campaign values='spring;summer' config_variant='sun'/><af_campaign values='winter' config_variant='gone'/></root>"),
            Tests(""), ("Configs/Main/ABTestConfig_sun", $"<root>{Soup}</root>"));
        GameState state = Start();
        var campaigns = new List<string>();
        state.AfCampaignController.OnAfCampaignChanged.Subscribe(this, campaigns.Add);
        // An empty campaign keeps the variant of the one before. "winter" leads to a missing
        // config and so to no variant, and "spring" shows that the way back is open.
        foreach ((string campaign, string variant) in new[] { ("summer", "sun"), ("", "sun"), ("summer", "sun"), ("winter", ""), ("spring", "sun") })
        {
            AdjustCampaignService.UpdateUaInfo(new Dictionary<string, string> { ["aj_campaign"] = campaign, ["aj_network"] = "web" });
            Step(seconds: 11, frames: 2);
            Assert.Equal(variant, state.ABTestController.TestConfigVariant);
        }
        // Five updates give three changes: the empty campaign is not told, nor is the "summer"
        // after it, since that was still the current one.
        Assert.Equal(["summer", "winter", "spring"], campaigns);
        Assert.True(state.Save());
        Assert.Equal(("sun", "soup"), (Start().ABTestController.TestConfigVariant, string.Join(", ", GameState.Instance.ABTestController.ActiveTestNames)));
    }

    [Fact]
    public void Some_tests_are_only_for_beginners()
    {
        (string, string)[] farms =
        [
            ("Configs/Main/FarmsConfig", "<root><farms><farm name='America'/></farms></root>"),
            ("Configs/Balance/FarmConfig_America", "<root><farm name='America'><common/></farm></root>"),
            ("Configs/Balance/FarmLevelsConfig_America",
                "<root><levels><level><target/></level><level><target/></level><level><target/></level></levels></root>"),
        ];
        // The first session runs without tests and finishes a level, so that the tests of the next
        // one meet a player who is no longer new.
        Embed(farms);
        Start().ProgressController.FinishLevel(new LevelId("America", 0), score: 1, won: true);
        Embed([.. farms, Tests("""
            <test name="soup" enabled="true" max_user_level="0"><group name="hot" cohort_min_value="0" cohort_max_value="f"/></test>
            <test name="stew" enabled="true" max_user_level="1"><group name="thick" cohort_min_value="0" cohort_max_value="f"/></test>
            """)]);
        // With one level finished, a limit of 0 shuts the player out and a limit of 1 still lets
        // them in.
        Assert.Equal(["stew"], Start().ABTestController.ActiveTestNames);

        // From before the game counted the levels for its tests.
        File.WriteAllText(PathOf("save.xml"), "<root version='25'><progress farm='America' level='2'/><af_campaign af_campaign='summer'/></root>");
        Embed([.. farms, Tests(""), ("Configs/Main/ABTestConfig_early", "<root/>"),
            ("Configs/Main/ABTestConfig_late", "<root/>"), ("Configs/Main/ABTestConfigSelectorConfig", """
            <root><payers/>
              <af_campaign values="summer" config_variant="early" max_level_progress="1"/><af_campaign values="summer" config_variant="late" max_level_progress="2"/>
            </root>
            """)]);
        Assert.Equal("late", Start().ABTestController.TestConfigVariant);
    }

    private static (string Path, string Text) Tests(string content) => ("Configs/Main/ABTestConfig", $"<root>{content}</root>");
}

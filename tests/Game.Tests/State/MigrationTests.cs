using System.Xml;

namespace Tillory.Tests.State;

/// <summary>Whoever comes back after years finds his game again.</summary>
public class MigrationTests : GameTest
{
    [Theory]
    // The save's name begins with its version; then what the player has afterwards. Money that changed its currency waits as a reward.
    [InlineData("0-first-farm", "America 12", 100_400, "PanicButton 3, Zen 4, Shield 4", "America: BreadOven 2, Cow 1", "")]
    [InlineData("0-second-farm", "WindmillFarm 0", 5_020, "PanicButton 6, Zen 0, Shield 0", "America: Cow 1", "")]
    [InlineData("1-everything-won", "Province 59", 66_600, "PanicButton 0, Zen 0, Shield 2", "America: Cow 1; Animal: Duck 1, DuckIncubator 2", "")]
    [InlineData("9", "America 13", 3_620, "PanicButton 0, Zen 5, Shield 2", "America: BreadOven 2, Cow 1", "")]
    [InlineData("10-everything-won", "Province 59", 31_000, "PanicButton 1, Zen 9, Shield 0", "America: Cow 1; Beach: RicePot 2", "")]
    [InlineData("12", "Sunny 49", 5_920, "PanicButton 0, Zen 0, Shield 3",
        "America: Cow 1; Sunny: OilMachine 2, RaspberryMachine 2, RabbitMachine 2, SunflowerGardenBed 2, SaladGardenBed 2, CarrotGardenBed 2, Salad 1, Oil 1, TrayTable 1", "")]
    [InlineData("19", "America 11", 3_700, "PanicButton 2, Zen 4, Shield 0", "America: BreadOven 2", "House_0_0 2,-2; House_0_1 7,-2; Mill 16,-7")]
    [InlineData("21", "Lakehouse 30", 8_800, "Shield 1, Zen 2, PanicButton 3", "Lakehouse: TrayTable 1", "House_1_2 17,-10; Bakery 13,-3; AlphaMarket 2,-7")]
    [InlineData("22-last-farm", "Province 59", 15_000, "Shield 1, Zen 0, PanicButton 0", "America: Cow 1", "House_0_0 2,-2")]
    public void An_old_save_becomes_todays_with_all_that_the_player_has(string save, string level, int soft, string boosters, string upgrades, string town)
    {
        File.WriteAllText(PathOf("save.xml"), Read(save).OuterXml);
        GameState state = Start();
        Assert.False(state.IsFirstSession);
        Assert.True(state.Save());
        Assert.Empty(Log.Exceptions);

        var document = new XmlDocument();
        document.Load(PathOf("save.xml"));
        XmlElement root = document.DocumentElement!;
        Assert.Equal("25", root.GetAttribute("version"));
        Assert.Equal(level, $"{root["progress"]!.GetAttribute("farm")} {root["progress"]!.GetAttribute("level")}");
        Assert.Equal(soft, root["balance"].Number("soft") + root["update"]!["new_currency_conversion_info"].Number("new_currency_amount"));
        Assert.Equal(boosters, List(root, "boosters/boosters/booster", "type", "amount"));
        Assert.Equal(upgrades, string.Join("; ", root.All("upgrades/farm").Select(farm => $"{farm.GetAttribute("name")}: {List(farm, "upgrade", "name", "level")}")));
        Assert.Equal(town, string.Join("; ", root.All("meta/*/house | meta/*/factory | meta/*/market").Select(building => $"{building.GetAttribute("id")} {building.GetAttribute("x")},{building.GetAttribute("y")}")));

        static string List(XmlElement parent, string xpath, string name, string value) =>
            string.Join(", ", parent.All(xpath).Select(item => $"{item.GetAttribute(name)} {item.GetAttribute(value)}"));
    }

    [Fact]
    public void Every_step_but_the_empty_one_changes_one_of_those_saves()
    {
        var idle = Enumerable.Range(0, StateMigrator.Steps.Length).ToHashSet();
        foreach (string save in new[] { "0-first-farm", "0-second-farm", "1-everything-won", "9", "10-everything-won", "12", "19", "21", "22-last-farm" })
        {
            XmlElement root = Read(save);
            for (int i = root.Number("version"); i < StateMigrator.Steps.Length; i++)
            {
                string before = root.OuterXml;
                StateMigrator.Steps[i](root);
                if (root.OuterXml != before) idle.Remove(i);
            }
        }
        Assert.Equal([6], idle);
    }

    /// <summary>Step, what the save holds before and after it, and what is logged.</summary>
    public static TheoryData<int, string, string, string?> Steps => new()
    {
        { 0, "<progress farm='' />", "<progress farm='' /><update last_version='0.1.1' cohort='intact' />", null },
        { 0, "<progress farm='Sunny' level='0' />", "<progress farm='Sunny' level='0' /><update last_version='0.1.1' cohort='lost_progress' />", null },
        { 1, "<update last_version='0.2.1' /><progress /><autobalance><farm name='Animal'><level level_index='79' difficulty='-3.402823E+38' /></farm></autobalance>",
            "<update last_version='0.2.1' /><progress /><autobalance><farm name='Animal'><level level_index='79' difficulty='-3.402823E+38' /></farm></autobalance>", null },
        { 2, "<rate_me stop='true' days='3'><shown id='a' /></rate_me>", "<rate_me stop='true' skip='true' />", null },
        { 3, "<balance hard='10' /><shop><payments><payment product_id='hard_5' /><payment product_id='egg' /><payment product_id='bundle_3' /></payments></shop>",
            "<balance hard='815' /><shop><payments><payment product_id='hard_5' /><payment product_id='egg' /><payment product_id='bundle_3' /></payments></shop>",
            "Migrator3.MigrateShopPayer: unsupported product id 'egg'" },
        { 3, "<balance hard='2000000000' />", "<balance hard='2147483647' />", null },
        { 4, "<daily_reward /><special_deals><special_deal id='grind' /><special_deal id='grind'><current_reward suns='5' /></special_deal><special_deal><current_reward suns='5' /></special_deal></special_deals>",
            "<daily_reward can_receive='false' /><special_deals><special_deal id='grind' can_receive='false' /><special_deal id='grind' can_receive='false'><current_reward suns='5' /></special_deal>"
            + "<special_deal can_receive='true'><current_reward suns='5' /></special_deal></special_deals>",
            "Migrator4.MigrateSpecialDeal: can't find reward pair for reward '(0 soft, 5 suns, 0 lives, 00:00:00 unlim lives, , , (collectibles: ), (meta objects: ))'" },
        { 5, "<progress farm='Autumn' level='30' /><autobalance /><update /><daily_deals />",
            "<progress farm='Lakehouse' level='0' /><autobalance level_difficulty='-3.402823E+38' hard_level_difficulty='-3.402823E+38' />"
            + "<update last_version='0.8.0' pending_reward='true' cohort='080_migrate' /><daily_deals unlocked='true' />", null },
        { 5, "<progress last_level_won='true' farm='Animal'><endless farm='Autumn' farm_index='0' level_group_index='4' cur_tries='3' /></progress><autobalance><endless a='1'><b /></endless></autobalance>",
            "<progress last_level_won='true' farm='Animal'><endless farm='ToyFactory' farm_index='1' total_farm_index='1' level_group_index='5' level_index='0' cur_tries='0' level='12' /></progress>"
            + "<autobalance level_difficulty='-3.402823E+38' hard_level_difficulty='-3.402823E+38'><endless /></autobalance>", null },
        { 5, "<progress farm='America' level='2' /><daily_deals />", "<progress farm='America' level='2' /><daily_deals />", null },
        { 7, "<progress farm='Sunny' level='9' /><update /><ab_tests><active_test name='free_upgrades' value='free_upgrades_test' /></ab_tests>",
            "<progress farm='Lakehouse' level='0' /><update last_version='0.35.0' pending_reward='true' cohort='free_0100_migrate' /><ab_tests><active_test name='free_upgrades' value='free_upgrades_test' /></ab_tests>", null },
        { 8, "<progress farm='Flower' /><upgrades><farm name='Flower'><upgrade name='Lily' level='1' /><upgrade name='Rose' level='3' /><upgrade name='Hydrangea' level='1' /></farm></upgrades><update />",
            "<progress farm='Flower' /><upgrades><farm name='Flower'><upgrade name='Lilies' level='2' /><upgrade name='Roses' level='3' /><upgrade name='Hydrangea' level='1' /></farm></upgrades>"
            + "<update last_version='0.35.0' pending_reward='true' cohort='lost_upgrades_migrate' />", null },
        { 8, "<progress farm='Animal' level='7' /><autobalance><farm name='Animal'><level level_index='7' time='5' difficulty='2' /></farm></autobalance>",
            "<progress farm='Animal' level='7' /><autobalance><farm name='Animal'><level level_index='7' time='0' mean_spawn='0' den_order='0' difficulty='2' /></farm></autobalance>", null },
        { 9, Group("all_farms_f2_ToyFactory") + "<progress farm='Lakehouse' level='9' /><update />",
            Group("all_farms_f2_Lakehouse") + "<progress farm='WindmillFarm' level='0' /><update last_version='0.35.0' pending_reward='true' cohort='0120_ToyFactory_migrate' />", null },
        { 9, Group("all_farms_f2_Beach") + "<progress farm='ToyFactory' level='9'><endless farm_index='5' /></progress><update />",
            Group("all_farms_f2_Beach") + "<progress last_level_won='true' farm='Sunny' level='79'><endless farm_index='0' total_farm_index='0' level_group_index='0' level_index='0' total_level_index='0' cur_tries='0' /></progress>"
            + "<update last_version='0.35.0' pending_reward='true' cohort='0120_ToyFactory_migrate' />", null },
        { 9, Group("all_farms_f2_Beach") + "<progress last_level_won='true'><endless farm_index='22' level_index='2' /></progress>",
            Group("all_farms_f2_Beach") + "<progress last_level_won='true' farm='Sunny' level='79'><endless farm_index='20' level_index='2' /></progress>", null },
        { 9, "<ab_tests /><progress last_level_won='true'><endless farm_index='21' level_index='2' total_level_index='100' /></progress>",
            "<ab_tests /><progress last_level_won='true' farm='Beach' level='79'><endless farm_index='20' level_index='0' cur_tries='0' total_farm_index='1' total_level_index='101' /></progress>", null },
        { 9, "<ab_tests /><progress farm='Lakehouse' /><upgrades><farm name='Lakehouse'><upgrade name='TrayTable' level='3' /><upgrade name='LemonTable' level='0' /><upgrade name='Fish' level='2' /></farm></upgrades><update />",
            "<ab_tests /><progress farm='Lakehouse' /><upgrades><farm name='Lakehouse'><upgrade name='TrayTable' level='1' /><upgrade name='Fish' level='2' /><upgrade name='FishNet' level='2' /></farm></upgrades>"
            + "<update last_version='0.35.0' pending_reward='true' cohort='lost_upgrades_migrate' />", null },
        { 9, "<ab_tests /><progress farm='Summit' /><upgrades><farm name='Summit'><upgrade name='SocksMachine' level='1' /><upgrade name='ColoringPotGreen' level='1' /><upgrade name='Corn' level='2' /><upgrade name='Pepper' level='0' /></farm></upgrades><update />",
            "<ab_tests /><progress farm='Summit' /><upgrades><farm name='Summit'><upgrade name='SocksMachine' level='2' /><upgrade name='GreenColor' level='1' /><upgrade name='Pepper' level='0' /></farm></upgrades>"
            + "<update last_version='0.35.0' pending_reward='true' cohort='lost_upgrades_migrate' />", null },
        { 9, "<ab_tests /><progress farm='America' /><upgrades />", "<ab_tests /><progress farm='America' /><upgrades />", null },
        { 10, Group("all_farms_f2_Sunny") + "<progress farm='Lakehouse' level='9'><farm name='Animal' /><farm name='WindmillFarm' /></progress><autobalance><farm name='Beach' /></autobalance>"
            + "<upgrades><farm name='Sunny' /><farm name='Province' /></upgrades><tutorials><tutorial name='Sunny_Oil' /><tutorial name='Summit_Hats' /></tutorials><rate_me><shown id='_FARM_Sunny' /><shown id='_FARM_Flower' /></rate_me><update />",
            Group("all_farms_f2_Sunny") + "<progress farm='WindmillFarm' level='0'><farm name='Animal' /></progress><autobalance />"
            + "<upgrades><farm name='Sunny' /></upgrades><tutorials><tutorial name='Sunny_Oil' /></tutorials><rate_me><shown id='_FARM_Sunny' /></rate_me><update last_version='0.16.0' pending_reward='true' cohort='0140_migrate' />", null },
        { 10, Group("new") + "<progress farm='Beach' level='9' /><autobalance /><upgrades /><tutorials /><update />",
            Group("new") + "<progress farm='Province' level='0' /><autobalance /><upgrades /><tutorials /><update last_version='0.16.0' pending_reward='true' cohort='0140_migrate' />",
            "Unsupported ab-test cohort 'new', using default" },
        { 10, "<progress last_level_won='true'><endless farm_index='13' level_group_index='4' level_index='2' /></progress><update pending_reward='true' cohort='0120_ToyFactory_migrate' />",
            "<progress last_level_won='true' farm='Province' level='79'><endless farm_index='14' total_farm_index='1' level_group_index='0' level_index='0' total_level_index='1' cur_tries='0' /></progress>"
            + "<update last_version='0.16.0' pending_reward='true' cohort='0140_migrate' />", null },
        { 13, "<progress farm='Province' level='9'><farm name='Province' /></progress><autobalance /><upgrades><farm name='Province' /></upgrades><tutorials><tutorial name='Province_Honey' /><tutorial name='Sunny_Oil' /></tutorials><update last_version='0.16.0' pending_reward='true' cohort='0140_migrate' />",
            "<progress farm='Province' level='0' /><autobalance /><upgrades /><tutorials><tutorial name='Sunny_Oil' /></tutorials><update last_version='0.16.0' pending_reward='true' cohort='0160_Province_migrate' />", null },
        { 14, "<sales><active_sale><boosters><booster type='InstantCooking' /></boosters></active_sale></sales><update cohort='0160_Province_migrate' /><tutorials><tutorial name='Common_UpgradesShop' value='true' /></tutorials>",
            "<sales><active_sale><boosters><booster type='CharacterAccelerator' /></boosters></active_sale></sales><update last_version='0.18.0' pending_reward='true' cohort='0170_migrate' />"
            + "<tutorials><tutorial name='Common_UpgradesShop' value='true' /><tutorial name='Boosters_Migrate0170' value='true' /></tutorials>", null },
        { 15, "<progress farm='America' level='10' /><boosters><boosters><booster type='Shield' amount='4' unlocked='true' /><booster type='Basket' amount='2' /><booster type='Apple' amount='3' /></boosters></boosters><reward><booster type='Apple' /></reward>",
            "<progress farm='America' level='10' /><boosters><boosters><booster type='CharacterAccelerator' amount='0' unlocked='true' /><booster type='PanicButton' amount='5' unlocked='false' /><booster type='Shield' amount='4' unlocked='false' /></boosters></boosters>"
            + "<reward><booster type='PanicButton' /></reward><update><migration_0190_info panicbutton_amount='5' shield_amount='4' /></update><comics shown='true' />", null },
        { 15, "<progress farm='America' level='20' /><delivery><deliveries /><pending_deliveries /></delivery><upgrades><farm name='Sunny' /></upgrades><update />",
            "<progress farm='America' level='29' /><delivery /><upgrades><farm name='Sunny' /></upgrades><update><migration_0190_info /></update><comics shown='true' />", null },
        { 16, "<ab_tests><group name='new_sunny_60' /></ab_tests><progress farm='Sunny' level='55' />", "<ab_tests><group name='new_sunny_60' /></ab_tests><progress farm='Sunny' level='55' />", null },
        { 18, "<progress farm='America' level='0' />", "<progress farm='America' level='0' /><meta skip_unlocks_0220='true' />", null },
        { 19, "<balance soft='100' hard='3' /><advertisement in_game_reward_received='true' />",
            "<balance soft='0' hard='0' /><advertisement in_game_reward_received='true' ad_booster_type='PanicButton' ad_booster_received='true' ad_booster_used='false' current_ad_booster_index='0' />"
            + "<update><new_currency_conversion_info old_soft_amount='100' old_hard_amount='3' new_currency_amount='580' /></update>", null },
        { 19, "<balance soft='0' hard='0' /><progress farm='Summit' level='55' /><autobalance><farm name='Beach' /></autobalance><progress_reward><unclaimed_progress_reward soft='1' hard='1' /></progress_reward>",
            "<balance soft='0' hard='0' /><progress farm='Summit' level='49' /><autobalance><farm name='Beach' /></autobalance><progress_reward><unclaimed_progress_reward soft='161' hard='0' /></progress_reward>",
            "No farm autobalance node for farm 'Summit'" },
        { 20, "<boosters><boosters><booster type='Tractor' amount='3' /><booster type='CharacterAccelerator' amount='4' unlocked='true' /><booster type='Shield' amount='2' unlocked='true' /></boosters>"
            + "<unlimited_boosters><unlimited_booster type='Tractor' time='2000' /><unlimited_booster type='Shield' time='1000' /><unlimited_booster type='CharacterAccelerator' time='1000' /><unlimited_booster type='Zen' time='2000' /></unlimited_boosters>"
            + "<delayed_unlimited_boosters><delayed_unlimited_booster type='CharacterAccelerator' time='3600000' source='sale' /></delayed_unlimited_boosters></boosters><advertisement ad_booster_type='Tractor' />"
            + "<strike_event><active_state><saved_reward><boosters><booster type='Tractor' amount='2' /><booster type='Zen' amount='1' /></boosters></saved_reward></active_state></strike_event>",
            "<boosters><boosters><booster type='Shield' amount='5' unlocked='true' /><booster type='Zen' amount='4' unlocked='true' /></boosters>"
            + "<unlimited_boosters><unlimited_booster type='Shield' time='2000' /><unlimited_booster type='Zen' time='2000' /></unlimited_boosters>"
            + "<delayed_unlimited_boosters><delayed_unlimited_booster type='Zen' time='3600000' source='sale' /></delayed_unlimited_boosters></boosters><advertisement ad_booster_type='Shield' />"
            + "<strike_event><active_state><saved_reward><boosters><booster type='Zen' amount='1' /><booster type='Shield' amount='2' /></boosters></saved_reward></active_state></strike_event>", null },
        { 21, "<progress last_level_won='true' farm='Province'><endless farm='Beach' /></progress><endless suns='30' /><update />",
            "<progress last_level_won='true' farm='Province'><endless farm='Beach' config_farm_name='Beach' need_migrate='true' /></progress><endless suns='0' /><update last_version='0.25.0' pending_reward='true' cohort='0250_endless_migrate' /><comics shown='true' />", null },
        { 21, "<meta><placed_houses><house id='House_0_3' /><house id='House_0_4' /><house id='Castle' /></placed_houses><restoration_objects><name name='House_0_3'><step unlock_shown='true' /></name><name name='Castle'><step unlock_shown='true' /></name></restoration_objects>"
            + "<active_characters a='1'><active_character id='anna' /></active_characters><placed_markets><market id='Barn'><queue id='anna' /><queue id='ben' /></market></placed_markets><placed_factories><factory id='Mill'><cafe_place id='anna' /><cafe_queue id='anna' /></factory></placed_factories></meta>",
            "<meta><placed_houses><house id='House_0_3' x='17' y='-12' building_complete='true' /></placed_houses><restoration_objects><name name='House_0_3'><step unlock_shown='true' /></name><name name='Castle'><step unlock_shown='true' /></name></restoration_objects>"
            + "<active_characters /><placed_markets><market id='Barn' x='17' y='1' building_complete='true'><queue id='ben' /></market></placed_markets><placed_factories><factory id='Mill' x='16' y='-7' building_complete='true'><cafe_place id='_None' /></factory></placed_factories>"
            + "<unlocked_regions><name name='Zone1' unlock_shown='true' /><name name='Zone2' unlock_shown='true' /><name name='Zone3' unlock_shown='true' /></unlocked_regions></meta>",
            "No new coords for meta building 'Castle'" },
        { 22, "<ab_tests><active_test name='animal_greece_swap' value='swapped_animal_greece' /></ab_tests><progress farm='Animal' level='3' /><update />"
            + "<meta><placed_markets><market><queue id='anna' /><queue id='' /><queue id='ben' /></market><market><queue id='' /></market></placed_markets></meta>",
            "<ab_tests><active_test name='animal_greece_swap' value='swapped_animal_greece' /></ab_tests><progress last_level_won='true' farm='Province' level='59'><endless need_migrate='true' /></progress>"
            + "<update last_version='0.27.0' pending_reward='true' cohort='0270_endless_migrate' /><meta><placed_markets><market><queue><characters character='anna' /><characters character='ben' /></queue></market><market /></placed_markets></meta>", null },
        { 23, "<boosters><boosters><booster type='PanicButton' unlocked='true' amount='0' /></boosters></boosters>", "<boosters><boosters><booster type='PanicButton' unlocked='true' amount='0' /></boosters></boosters>", null },
        { 24, "<meta />", "<meta />", "Placed roads node is null" },
    };

    [Theory]
    [MemberData(nameof(Steps))]
    public void Each_step_changes_just_what_it_is_for(int step, string before, string after, string? logged)
    {
        XmlElement root = Parse($"<root>{before}</root>");
        StateMigrator.Steps[step](root);
        Assert.Equal(Sorted(Parse($"<root>{after}</root>")), Sorted(root));
        Assert.Equal(logged, Log.Records.SingleOrDefault() is { } record ? record.Exception?.InnerException?.Message ?? record.Text : null);
    }

    [Theory]
    [InlineData(0, "<progress farm='Sunny' level='5' />", "Migrator0.TryRemoveFarmProgress: no farm progress node")]
    [InlineData(0, "<progress farm='Sunny' level='5'><farm name='Sunny' /></progress>", "Migrator0.TryRemoveAutobalanceFarmProgress: can't find autobalance node")]
    [InlineData(1, "<update />", "Migrator1.MigrateLastVersion: no last version")]
    [InlineData(8, "<upgrades><farm name='Animal'><upgrade name='Duck' level='1' /></farm></upgrades>", "Can't find upgrade node for 'DuckIncubator'")]
    [InlineData(9, "<progress last_level_won='true' />", "Can't find A/B tests node")]
    public void A_save_that_makes_no_sense_is_not_loaded(int version, string content, string message)
    {
        File.WriteAllText(PathOf("save.xml"), $"<root version='{version}'>{content}</root>");
        Assert.True(Start().IsFirstSession);
        Exception error = Log.Exceptions.OfType<MigrationException>().First();
        Assert.Equal(("Failed to migrate save (local? False)", message), (error.Message, error.InnerException!.Message));
    }

    [Fact]
    public void The_settings_of_this_device_stay_as_they_are()
    {
        XmlElement root = Parse("<root version='0'><sound sound_enabled='false' /></root>");
        string before = root.OuterXml;
        Assert.True(StateMigrator.TryMigrate(root.OwnerDocument, isLocal: true).Success);
        Assert.Equal(before, root.OuterXml);
    }

    [Fact]
    public void The_new_town_has_its_roads()
    {
        XmlElement root = Parse("<root><meta><placed_roads old='1'><road x='3' y='3' /></placed_roads></meta></root>");
        StateMigrator.Steps[21](root);
        XmlElement[] roads = root.All("meta/placed_roads[not(@*)]/road[@type='DirtRoad']");
        (int X, int Y)[] cells = [.. roads.Select(road => (road.Number("x"), road.Number("y")))];
        Assert.Equal((69, 69, 69), (roads.Length, cells.Distinct().Count(), roads.Select(road => Guid.ParseExact(road.GetAttribute("id"), "D")).Distinct().Count()));
        Assert.Equal([(1, -14), (1, -15), (1, -16), (1, -17), (2, -17)], cells[..5]);
        Assert.Equal((23, -16), cells[^1]);
    }

    [Theory, InlineData("America", "no"), InlineData("Sunny", "yes")]
    public void We_learn_who_had_to_begin_his_farm_again(string farm, string result)
    {
        var backend = new Events();
        Start();
        GameAnalytics.Instance.Amplitude.Backends.Add(backend);
        XmlElement root = Parse($"<root><progress farm='{farm}' level='12'><farm name='{farm}' /></progress><autobalance><farm name='{farm}' /></autobalance><upgrades><farm name='{farm}' /></upgrades></root>");
        StateMigrator.Steps[0](root);
        Assert.Equal([$"level_changes result={result} farm_name={farm} farm_level=12"], backend.Logged);
    }

    private static string Group(string name) => $"<ab_tests><active_test name='farms_ab_test' value='{name}' /><group name='{name}' /></ab_tests>";

    private static XmlElement Read(string save)
    {
        using var reader = new StreamReader(typeof(MigrationTests).Assembly.GetManifestResourceStream(save + ".xml")!);
        return Parse(reader.ReadToEnd());
    }

    private static XmlElement Parse(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document.DocumentElement!;
    }

    /// <summary>Nobody reads attributes in their order.</summary>
    private static string Sorted(XmlElement element) =>
        $"<{element.Name} {string.Join(' ', element.Attributes.Cast<XmlAttribute>().OrderBy(attribute => attribute.Name).Select(attribute => attribute.OuterXml))}>{string.Concat(element.ChildNodes.Cast<XmlElement>().Select(Sorted))}</{element.Name}>";

    private sealed class Events : IAnalyticsBackend
    {
        public List<string> Logged { get; } = [];

        public void LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId) =>
            Logged.Add(name + string.Concat(properties!.Select(property => $" {property.Key}={property.Value}")));

        public void SetUserProperty(string name, string value) { }
    }
}

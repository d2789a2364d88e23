namespace Tillory.ContentBuilder.Tests.Configs;

/// <summary>A small town in order, and each way to spoil it.</summary>
public sealed class TownCheckerTests : IDisposable
{
    private static readonly Dictionary<string, string> Town = new()
    {
        ["configs/Main/FarmsConfig.xml"] = "<root><farms><farm name='Hill'/></farms></root>",
        ["configs/Balance/FarmConfig_Hill.xml"] = "<root><farm name='Hill'/></root>",
        ["configs/Balance/FarmLevelsConfig_Hill.xml"] = "<root><levels><level/><level/><level/><level/><level/><level/><level/><level/><level/></levels></root>",
        ["configs/Meta/MetaConfig.xml"] = """
            <root><common shop_unlock_level="Hill,9"/>
            <collectibles><collectible type="Wood" price="10"/></collectibles><building_skip><step end_time="5m" soft="10"/>
            <step end_time="9m" soft="20"/></building_skip>
            <regions><region id="Village"><zone/></region><region id="Hills" unlock_buildings="5"><zone/></region></regions>
            <main_road type="Main"><coords value="0, 0"/><coords value="1, 0"/><coords value="2, 0"/></main_road>
            <decors><decor type="Stone"><price soft="10"/></decor></decors>
            <factories><factory type="Field"><price soft="10"/><production produce="Wheat" time="5s"/></factory></factories>
            <markets><market type="Shop"><price soft="10"/><order_reward/><resource name="Wheat"/></market></markets>
            </root>
            """,
        ["configs/Meta/MetaRestorationConfig.xml"] = """
            <root><objects>
            <object name="Barn"><coords value="0, 1"/><steps><step name="Walls" unlock_level="Hill,1"/><step name="Roof" unlock_level="Hill,2"/></steps></object>
            <object name="Field_0" type="Factory" subtype="Field"><coords value="0, -1"/><steps><step name="Repair" unlock_level="Hill,3"/></steps></object>
            <object name="OldShop" type="Market" subtype="Shop"><coords value="2, 1"/><steps><step name="Repair" unlock_level="Hill,4"/></steps></object>
            </objects></root>
            """,
        ["configs/Meta/MetaQuestsConfig.xml"] = """
            <root><levels>
            <level unlock_level="Hill,0"><resources/></level>
            <level unlock_level="Hill,4"><resources><resource name="Wheat" order_weight="1"/></resources></level></levels></root>
            """,
        ["configs/Meta/MetaFarmLevelsConfig.xml"] = """
            <root><level buildings="0"><reward buildings="1"/></level>
            <level buildings="5"><reward buildings="6"/></level>
            <endless_level buildings="15" buildings_interval="10"><reward buildings="5" soft="50"/><complete_reward soft="50"/></endless_level></root>
            """,
        ["texts/English/town_objects.xml"] = """
            <root><group name="Meta">
            <group name="Objects"><text name="Stone" text="Stone"/><text name="Field" text="Field"/><text name="Shop" text="Shop"/></group>
            </group></root>
            """,
        ["bundles/metaprefabssetup/Barn.xml"] = "<Object><PlaceableMetaObject gridArea='2 2'/></Object>",
        ["bundles/metaprefabssetup/Field.xml"] = "<Object><PlaceableMetaObject gridArea='1 1'/></Object>",
        ["bundles/metaprefabssetup/Shop.xml"] = "<Object><PlaceableMetaObject gridArea='1 1'/><Use template='metaprefabssetup/ShopWork'/></Object>",
        ["bundles/metaprefabssetup/ShopWork.xml"] = "<Object><Object name='Wheat'/></Object>",
        ["bundles/metaprefabssetup/Stone.xml"] = "<Object><PlaceableMetaObject gridArea='1 1'/></Object>",
        ["bundles/metaprefabssetup/MetaPrefabsSetup.xml"] = """
            <MetaTemplatesSetup><MetaObjectTemplate type="Field"/><MetaObjectTemplate type="Shop"/><MetaObjectTemplate type="Stone"/>
            <MetaRestorationObjectTemplate name="Barn"/><MetaCourierProductTemplate productName="Wheat"/></MetaTemplatesSetup>
            """,
        ["bundles/metaprefabssetup/MetaResourcesSetup.xml"] = "<MetaResourcesSetup><MetaResourceInfo resourceType='Wheat'/></MetaResourcesSetup>",
        ["bundles/meta_collectibles_sprite_setup/MetaCollectiblesSpriteSetup.xml"] =
            "<MetaCollectiblesSpriteSetup><CollectibleSetup type='Wood'/></MetaCollectiblesSpriteSetup>",
    };

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("MetaConfig", 3, "", "")]
    [InlineData("MetaConfig", 5, "value=\"1, 0\"", "value=\"1, 5\"",
        "no way leads from the main road's first cell to 1, 5: the main road must be one piece")]
    [InlineData("MetaConfig", 4, "unlock_buildings=\"5\"><zone/>", "unlock_buildings=\"5\"><zone/><zone/>",
        "the region \"Hills\" opens, so it must have exactly one zone")]
    [InlineData("MetaConfig", 4, "<region id=\"Village\">", "<region id=\"Village\" unlock_buildings=\"1\">",
        "nothing can be built in a new town: let a region open with 0 buildings")]
    [InlineData("MetaConfig", 3, "soft=\"20\"", "soft=\"10\"", "the price for a longer wait must be higher")]
    [InlineData("MetaConfig", 8, "type=\"Shop\"><price soft=\"10\"/>", "type=\"Shop\">", "\"Shop\" has no price: write <price/> for what is free")]
    [InlineData("MetaConfig", 8, "<order_reward/>", "", "nobody pays at \"Shop\": it needs an order_reward")]
    [InlineData("MetaConfig", 7, "time=\"5s\"", "time=\"0s\"", "\"Field\" must take some time for a product")]
    [InlineData("MetaConfig", 7, "type=\"Field\"", "type=\"Field\" unlock_level=\"Hill,4\"",
        "an old \"Field\" can be repaired before this one is unlocked: unlock it at Hill,3")]
    [InlineData("MetaConfig", 7, "/><production", "/><build_limit initial_limit=\"1\"/><production",
        "old ones take all places for \"Field\": let the initial_limit be 2 at least")]
    [InlineData("MetaConfig", 6, "</decors>", "<decor type=\"Stome\"><price soft=\"99\"/></decor></decors>",
        "players could not read what \"Stome\" is: write the text \"Meta.Objects.Stome\"",
        "\"Stome\" has no template with a PlaceableMetaObject in metaprefabssetup; did you mean \"Stone\"?",
        "nobody could see \"Stome\": write <MetaObjectTemplate type=\"Stome\" .../> in assets/bundles/metaprefabssetup/MetaPrefabsSetup.xml")]
    [InlineData("MetaConfig", 8, "</decors>", "<decor type=\"Shop\"><price soft=\"99\"/></decor></decors>",
        "there is another \"Shop\": give each thing a type of its own")]
    [InlineData("MetaConfig", 7, "</factory>", "</factory><factory type=\"Field\"><price soft=\"10\"/><production produce=\"Oats\" time=\"5s\"/></factory>",
        "there is another \"Field\": give each thing a type of its own",
        "nobody could see \"Oats\": write <MetaResourceInfo resourceType=\"Oats\" .../> in assets/bundles/metaprefabssetup/MetaResourcesSetup.xml",
        "nobody could see \"Oats\": write <MetaCourierProductTemplate productName=\"Oats\" .../> in assets/bundles/metaprefabssetup/MetaPrefabsSetup.xml")]
    [InlineData("MetaConfig", 8, "</markets>", "<market type=\"Stone\"><price soft=\"10\"/><order_reward/><resource name=\"Wheat\"/></market></markets>",
        "there is another \"Stone\": give each thing a type of its own",
        "nobody could see the \"Wheat\" of \"Stone\": its template needs an object of that name, with a crate for each piece")]
    [InlineData("MetaRestorationConfig", 4, "2, 1", "1, 1", "\"OldShop\" and \"Barn\" both stand at (1,1)")]
    [InlineData("MetaRestorationConfig", 4, "2, 1", "2, 0", "\"OldShop\" stands on the road at (2,0)")]
    [InlineData("MetaRestorationConfig", 4, "2, 1", "2, 2", "no road touches \"OldShop\": nobody could ever come there")]
    [InlineData("MetaRestorationConfig", 4, "OldShop", "Field_0", "there is another old building \"Field_0\"")]
    [InlineData("MetaRestorationConfig", 4, "Hill,4\"/>", "Hill,4\"/><step name=\"More\"/>",
        "\"OldShop\" must have exactly one step: only landmarks are repaired in several")]
    [InlineData("MetaRestorationConfig", 4, "type=\"Market\" ", "", "\"OldShop\" needs both a type and a subtype, or neither: then it is a landmark")]
    [InlineData("MetaRestorationConfig", 3, "Hill,3", "Hil,3", "there is no farm \"Hil\" in FarmsConfig; did you mean \"Hill\"?")]
    [InlineData("MetaConfig", 1, "Hill,9", "Hill,90", "warning: \"Hill\" has only 9 levels, and the first is 0: so far there is no Hill,90")]
    [InlineData("MetaQuestsConfig", 3, "Hill,4", "Hill,3", "\"Wheat\" is wanted here, but can be made and sold only from Hill,4 on")]
    [InlineData("MetaFarmLevelsConfig", 3, "buildings=\"15\"", "buildings=\"20\"",
        "the repeating level must begin with 15 buildings, one interval after the last level")]
    [InlineData("MetaFarmLevelsConfig", 3, "/></endless", "><collectibles><collectible type=\"Wood\" amount=\"2\"/></collectibles></complete_reward></endless",
        "10 of \"Stone\" in storage cost 100 coins and bring gifts worth 120, again and again: let these be worth 100 at most")]
    [InlineData("MetaFarmLevelsConfig", 3, "/></endless", "><meta_objects><meta_object type=\"Stone\" amount=\"3\"/></meta_objects></complete_reward></endless",
        "10 of \"Stone\" in storage cost 100 coins and bring gifts worth 130, again and again: let these be worth 100 at most")]
    public void Whatever_would_spoil_a_town_is_told_with_its_line(string config, int line, string part, string mistake, params string[] problems)
    {
        foreach ((string path, string text) in Town)
            _files.With(path, part.Length > 0 && path.EndsWith($"/{config}.xml", StringComparison.Ordinal) ? text.Replace(part, mistake) : text);
        Assert.Equal(problems.Select(problem => $"assets/configs/Meta/{config}.xml({line}): {problem}"), _files.Build(new ConfigStep()).Problems.Lines());
    }
}

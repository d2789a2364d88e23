/*
 * Builds small config folders and checks what ConfigStep writes and what it reports about configs,
 * texts and the assets they depend on. A test writes its files, runs Build and compares the lines
 * of Problems; a few open the built bundle, the archives or a local server instead. Types handed
 * to ConfigStep stand for configs that must be there, so the tests that hand over none can write
 * just the files they are about. The place in a message counts lines within the made-up file,
 * which is why line breaks in the XML matter.
 */
using System.IO.Compression;
using System.Text;
using System.Xml;
using QN.Bundles;
using Tillory.Core.Common;
using Tillory.Server;
using Tillory.Utils;

namespace Tillory.ContentBuilder.Tests.Configs;

public sealed class ConfigStepTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void Configs_schemas_and_texts_come_with_the_game_and_as_archives_for_servers()
    {
        _files.With("configs/Features/FeaturesConfig.xml", "<root><features/></root>")
            .With("texts/English/a.xml", "<root><group name=\"A\"><text name=\"One\" text=\"1\"/></group></root>")
            .With("texts/English/b.xml", "<root><text name=\"B\" text=\"2\"/></root>");
        Assert.Empty(_files.Build(new ConfigStep(typeof(FeaturesConfig))).Problems.Lines());
        // The block closes the bundle before ConfigPacks.Write works on the same folder.
        using (BundleFile built = _files.Open("resources"))
        {
            // BaseSchema comes along although only FeaturesConfig was asked for, and the two
            // English files have become one entry. Sorting makes the comparison independent of the
            // order within the bundle.
            Assert.Equal(
                ["ConfigSchemas/BaseSchema", "ConfigSchemas/FeaturesConfig", "Configs/Features/FeaturesConfig", "Configs/Locales/LocaleConfig_English"],
                built.Entries.Select(entry => entry.Name).Order(StringComparer.Ordinal));
            // The files are joined under one root in the order of their names, a.xml before b.xml,
            // with groups kept as they are.
            Assert.Equal("<root><group name=\"A\"><text name=\"One\" text=\"1\" /></group><text name=\"B\" text=\"2\" /></root>",
                Encoding.UTF8.GetString(built.Read(built.Entries.Single(entry => entry.Name.Contains("Locale")))));
        }

        ConfigPacks.Write(_files.Output);
        using ZipArchive locales = ZipFile.OpenRead(Path.Combine(_files.Output, "configs", "locales.zip"));
        // In the archive the entry has a plain file name with its extension, where the bundle has
        // the path "Configs/Locales/LocaleConfig_English".
        Assert.Equal("LocaleConfig_English.xml", Assert.Single(locales.Entries).FullName);
    }

    [Fact]
    public void A_config_that_the_game_reads_cannot_go_unseen()
    {
        _files.With("configs/Main/StoryConfig.xml", "<root/>");
        // Both types are required but only StoryConfig was written. A file that is gone has no
        // line, so the message names the folder.
        Assert.Equal("assets/configs: SoundConfig.xml is gone, and the game would do without: bring it back",
            Assert.Single(_files.Build(new ConfigStep(typeof(StoryConfig), typeof(SoundConfig))).Problems.Lines()));
    }

    [Fact]
    public void What_was_copied_with_its_name_is_told_in_plain_words()
    {
        const string talk = "<level index=\"3\"><step type=\"Dialog\" id=\"Hello\"/></level>";
        _files.With("configs/Main/StoryConfig.xml", $"<root>{talk}\n{talk}</root>");
        Assert.Equal("assets/configs/Main/StoryConfig.xml(2): \"3\" stands in this list twice",
            Assert.Single(_files.Build(new ConfigStep(typeof(StoryConfig))).Problems.Lines()));
    }

    [Fact]
    public void A_translation_has_places_for_all_numbers_of_the_English()
    {
        // What counts is that each place of the English occurs in the translation. B has both of
        // them in another order and passes. A has {1} where the English has {0}, so its number
        // would be lost. C has a place that the English lacks, and this draws no message.
        _files.With("texts/English/a.xml", """<root><text name="A" text="Level {0}"/><text name="B" text="{0} of {1}"/><text name="C" text="Play"/></root>""")
            .With("texts/German/a.xml", "<root><text name=\"B\" text=\"{1}, davon {0}\"/><text name=\"C\" text=\"Stufe {0}\"/>\n<text name=\"A\" text=\"Stufe {1}\"/></root>");
        Assert.Equal(["assets/texts/German/a.xml(2): \"Stufe {1}\" needs the places for numbers of the English \"Level {0}\""],
            _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void What_a_language_lacks_is_English()
    {
        // There are two ways to lack a text: A.Two is there but empty, and B is not there at all.
        // Both must be filled from the English.
        _files.With("texts/English/a.xml", """<root><group name="A"><text name="One" text="one"/><text name="Two" text="two"/></group><text name="B" text="b"/></root>""")
            .With("texts/German/a.xml", """<root><group name="A"><text name="One" text="eins"/><text name="Two" text=""/></group></root>""");
        // This is a warning and not an error, so the bundle is still written and can be read in
        // the next line.
        Assert.Equal(["assets/texts/German: warning: still English: A.Two, B"], _files.Build(new ConfigStep()).Problems.Lines());
        Assert.Equal(new Dictionary<string, string> { ["A.One"] = "eins", ["A.Two"] = "two", ["B"] = "b" }, ReadBuilt("German"));
    }

    [Fact]
    public void Old_buildings_that_become_the_same_share_the_words_for_their_repair()
    {
        // House_0 and House_1 have the same type and subtype, so a text under "House" can serve
        // both. House_1 also has a text of its own, House_0 has not.
        _files.With("configs/Meta/MetaRestorationConfig.xml", """
            <root><objects>
            <object name="Barn"><steps><step name="Roof"/></steps></object>
            <object name="House_0" type="House" subtype="House"><steps><step name="Repair"/></steps></object>
            <object name="House_1" type="House" subtype="House"><steps><step name="Repair"/></steps></object>
            </objects></root>
            """)
            .With("texts/English/a.xml", English("Barn.Roof House.Repair House_1.Repair"))
            .With("texts/German/a.xml", """<root><text name="Meta.RestorationObjects.House.Repair" text="Haus"/></root>""");
        Assert.Equal(["assets/texts/German: warning: still English: Meta.RestorationObjects.Barn.Roof, Meta.RestorationObjects.House_1.Repair"],
            _files.Build(new ConfigStep()).Problems.Lines());
        Dictionary<string, string> german = ReadBuilt("German");
        // House_0 takes the shared German word "Haus". House_1 stays English although "Haus" would
        // be at hand, because a text of its own goes before the shared one, and German has not
        // translated it. That is also why the warning above lists House_1.Repair.
        Assert.Equal(["Barn.Roof", "Haus", "House_1.Repair"],
            new[] { "Barn.Roof", "House_0.Repair", "House_1.Repair" }.Select(repair => german["Meta.RestorationObjects." + repair]));

        // The new English file replaces the old one and no longer has the shared text. House_1
        // still has its own, but House_0 is left with none, and the message asks for the shared
        // name rather than for one of its own. House_2 is a text for a building that does not
        // exist.
        _files.With("texts/English/a.xml", English("Barn.Roof House_1.Repair House_2.Repair"));
        Assert.Equal(
        [
            "assets/configs/Meta/MetaRestorationConfig.xml(3): players could not read what \"Repair\" is: write the text \"Meta.RestorationObjects.House.Repair\"",
            "assets/texts/English/a.xml(3): no old building has the repair \"Meta.RestorationObjects.House_2.Repair\"; did you mean \"Meta.RestorationObjects.House_0.Repair\"?",
        ], _files.Build(new ConfigStep()).Problems.ErrorLines().Order());

        static string English(string repairs) =>
            $"<root>{string.Join('\n', repairs.Split(' ').Select(static repair => $"<text name=\"Meta.RestorationObjects.{repair}\" text=\"{repair}\"/>"))}</root>";
    }

    [Fact]
    public async Task A_game_finds_all_that_was_built_on_a_server_that_serves_it()
    {
        _files.With("configs/Features/FeaturesConfig.xml", "<root/>").Build(new ConfigStep());
        ConfigPacks.Write(_files.Output);
        await using LocalServer server = await LocalServer.Start(_files.Output);
        // The links that the game asks for are not the paths in the output folder; Locate turns
        // one into the other and must be set before the first request.
        server.Files.Locate = ContentFolder.Locate;
        // A proxy set up on the machine must not come between the test and its local server.
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        // NetUtils makes the links as the game does, and ContentFolder finds the files as the
        // server does. Comparing the bytes holds both to the same scheme: whoever changes one
        // alone breaks this test.
        foreach ((string link, string file) in new[]
        {
            (NetUtils.GetConfigsPackLink(ConfigPack.Features), "configs/features.zip"),
            (NetUtils.GetBundlesLink(BundlesType.HD), "bundles.xml"),
            (NetUtils.GetCdnURLByBundleName(BundlesType.HD, "resources"), "resources.bundle"),
        })
            Assert.Equal(File.ReadAllBytes(Path.Combine(_files.Output, file)), await client.GetByteArrayAsync($"{server.Address}/{link}"));
    }

    [Fact]
    public void Everything_that_the_game_would_pass_over_is_reported()
    {
        // A wrong file name, a wrong folder, a wrong root, an unknown element and a repeated entry
        // are tried, each in a file of its own. b.xml has two faults on one line: it repeats the
        // "B" of a.xml, and its {O} has a letter where a digit belongs.
        _files.With("configs/Features/FeatureConfig.xml", "<root/>").With("configs/Feature/FeaturesConfig.xml", "<root/>")
            .With("configs/Main/SoundConfig.xml", "<root>\n<a></b></root>")
            .With("configs/Main/ShopConfig.xml", "<rot/>")
            .With("configs/Main/SalesConfig.xml", "<root>\n  <nothing_like_this/></root>")
            .With("configs/Main/AchievementsConfig.xml",
                "<root><achievements><achievement type=\"GreeceFinished\"/><achievement type=\"GreeceFinished\"/></achievements></root>")
            .With("texts/English/a.xml", "<root><text name=\"B\" text=\"1\"/></root>")
            .With("texts/English/b.xml", "<root>\n<text name=\"B\" text=\"Level {O}\"/></root>")
            .With("texts/English/c.xml", "<root>\n<text name=\"C\" text=\"Bread & Butter\"/></root>")
            .With("texts/English/d.xml", "<root>\n<text name=\"D\" text=\"Bread/>\n<text name=\"E\" text=\"Butter\"/></root>")
            .With("texts/Germann/a.xml", "<root><text name=\"B\" text=\"1\"/></root>");
        Assert.Collection(_files.Build(new ConfigStep()).Problems.Lines(),
            line => Assert.StartsWith("assets/configs/Main/SoundConfig.xml(2): ", line),
            line => Assert.Matches(@"^assets/texts/English/c\.xml\(2\): .* Write ""&amp;"" for ""&""\.$", line),
            line => Assert.Matches(@"^assets/texts/English/d\.xml\(3\): .* Is a quote missing before it\?", line),
            line => Assert.Equal("assets/configs/Feature/FeaturesConfig.xml: there is no config pack \"Feature\"; did you mean \"Features\"?", line),
            line => Assert.Equal("assets/configs/Features/FeatureConfig.xml: there is no config class \"FeatureConfig\"; did you mean \"FeaturesConfig\"?",
                line),
            line =>
                Assert.Contains("assets/configs/Main/AchievementsConfig.xml: AchievementsConfig.OnAfterParsing: achievementInfo with type 'GreeceFinished' already exists", line),
            line => Assert.StartsWith("assets/configs/Main/SalesConfig.xml(2): SalesConfig has no element \"nothing_like_this\"", line),
            line => Assert.Equal("assets/configs/Main/ShopConfig.xml(1): a config begins with \"root\", not with \"rot\"", line),
            line => Assert.Equal("assets/texts/English/b.xml(2): there is another text \"B\"", line),
            line => Assert.Equal("assets/texts/English/b.xml(2): players could not read \"Level {O}\": a place for a number is written \"{0}\"", line),
            line => Assert.Equal("assets/texts/Germann: nobody could read these: LocaleUtils.SupportedLanguages lists no \"Germann\"; did you mean \"German\"?", line));
    }

    [Fact]
    public void What_the_game_would_read_as_zero_is_reported()
    {
        // Each faulty value looks nearly right, such as 15x or 1,5, and the type of its attribute
        // decides what is wrong with it. The price "50 Wood:-4" is well formed despite its
        // negative amount and draws no message.
        _files.With("configs/Meta/MetaConfig.xml", """
            <root><decors><decor type="Flowers_1" category="Decr" price="15"/>
            <decor type="Flowers_2" category="Decor" price="15x"/></decors>
            <collectibles><collectible type="Wood" initial_amount="1,5"/></collectibles></root>
            """).With("configs/Main/SalesConfig.xml", "<root><sales><sale name=\"Fair\" enabled=\"yes\"/></sales></root>")
            .With("configs/Main/FarmsConfig.xml", "<root/>")
            .With("configs/Meta/MetaRestorationConfig.xml", """
            <root><objects><object name="Barn" coords="7.3">
            <steps><step name="Roof" unlock_level="America 9" price="50 Wood:-4"/></steps></object></objects></root>
            """);
        // The quoted name is not always the one in the XML: a bad price is told as "soft" and bad
        // coords as "value". Whoever changes how these are parsed may change the message too.
        Assert.Equal([
            "assets/configs/Main/SalesConfig.xml(1): \"enabled\" takes true or false, not \"yes\"",
            "assets/configs/Meta/MetaConfig.xml(1): \"category\" takes one of the names of MetaObjectShopCategoryType, not \"Decr\"; did you mean \"Decor\"?",
            "assets/configs/Meta/MetaConfig.xml(2): \"soft\" takes a whole number, not \"15x\"",
            "assets/configs/Meta/MetaConfig.xml(3): \"initial_amount\" takes a whole number, not \"1,5\"",
            "assets/configs/Meta/MetaRestorationConfig.xml(1): \"value\" takes a cell like \"3, -4\", not \"7.3\"",
            "assets/configs/Meta/MetaRestorationConfig.xml(2): \"unlock_level\" takes a level like \"America,12\", not \"America 9\""], _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void Configs_keep_to_their_schemas_and_groups_of_tests_change_what_is_there()
    {
        // An override names a config and a path in it, and a replacement names a variant, here
        // DefsConfig_hard, that must exist as a file. The first override is right; the two after
        // it misspell the attribute and the config.
        _files.With("configs/Version/VersionConfig.xml", "<root>\n<version config_version=\"one\"/></root>")
            .With("configs/Main/DefsConfig.xml", "<root><lives max_lives=\"5\"/></root>")
            .With("configs/Main/ABTestConfig_new.xml", """
                <root><overrides><group name="a">
                  <override config_name="DefsConfig" name="lives/@max_lives" value="6"/>
                  <override config_name="DefsConfig" name="lives/@max_live" value="6"/>
                  <override config_name="DefConfig" name="lives/@max_lives" value="6"/>
                  <replace_config name="DefsConfig" new_variant="hard"/>
                </group></overrides></root>
                """);
        // What a config lacks is told first: nothing else about it could be sure.
        Assert.StartsWith("assets/configs/Version/VersionConfig.xml(2): ", Assert.Single(_files.Build(new ConfigStep(typeof(VersionConfig))).Problems.Lines()));
        // No type is handed over this time, so the bad config_version goes without a message, and
        // the faults of the group come to light that the first build held back.
        Assert.Collection(_files.Build(new ConfigStep()).Problems.Lines(),
            line => Assert.StartsWith("assets/configs/Main/ABTestConfig_new.xml: there is no config \"DefsConfig_hard\"", line),
            line => Assert.Equal("assets/configs/Main/ABTestConfig_new.xml: DefsConfig.xml has no value at \"lives/@max_live\"", line),
            line => Assert.Equal("assets/configs/Main/ABTestConfig_new.xml: there is no config \"DefConfig\"; did you mean \"DefsConfig\"?", line));
    }

    [Fact]
    public void Names_in_configs_belong_to_something()
    {
        // Three kinds of names are followed: features that the game knows, shop products declared
        // in PurchasesConfig, and ingredients that some factory must produce. MetaConfig_big makes
        // "Flour" itself, while the hint "Wheat" comes from MetaConfig, so a variant is checked
        // together with the products of its base.
        _files.With("configs/Main/PurchasesConfig.xml", "<root><purchase value=\"basket\"/></root>")
            .With("configs/Features/FeaturesConfig.xml", "<root><features><feature name=\"Meta\" value=\"true\"/><feature name=\"Tutorial\" value=\"true\"/></features></root>")
            .With("configs/Main/ShopConfig.xml", "<root><bundles><bundle product_id=\"basket\"/>\n<bundle product_id=\"bascet\"/></bundles></root>")
            .With("configs/Meta/MetaConfig_big.xml",
                "<root><factories><factory type=\"Mill\"><production produce=\"Flour\"><ingredient name=\"Flour\"/><ingredient name=\"Weat\"/></production></factory></factories></root>")
            .With("configs/Meta/MetaConfig.xml", "<root><factories><factory type=\"Field\"><price/><production produce=\"Wheat\" time=\"5s\"/></factory></factories></root>");
        Assert.Collection(_files.Build(new ConfigStep()).Problems.Lines(),
            line => Assert.Equal("assets/configs/Features/FeaturesConfig.xml(1): the game has no feature \"Tutorial\"; did you mean \"Tutorials\"?", line),
            line => Assert.Equal("assets/configs/Main/ShopConfig.xml(2): there is no product \"bascet\" in PurchasesConfig; did you mean \"basket\"?", line),
            line => Assert.Equal("assets/configs/Meta/MetaConfig_big.xml(1): there is no product \"Weat\" in MetaConfig; did you mean \"Wheat\"?", line));
    }

    [Fact]
    public void A_farm_and_its_bundles_can_be_found()
    {
        // The scene file is broken but it is there, so nobody may say that it is missing. The
        // bundle of icons exists, yet its file has the wrong name. For visitor_baker two files are
        // awaited, one called after the bundle and one after its scene attribute, and girl.xml is
        // neither.
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name=\"Lake\"/></farms></root>")
            .With("configs/Main/BundleConfig.xml", "<root><bundle name=\"scene_farm_lake\"/>\n<bundle name=\"kitchen_lak\"/>\n<bundle name=\"visitor_baker\" scene=\"Bakery\"/></root>")
            .With("bundles/scene_farm_lake/Farm_Lake.xml", "<Scene></Scen>")
            .With("bundles/farm_lake_iconsetup_spritesetup/Lake.xml", "<FarmIconSpriteSetup/>")
            .With("bundles/kitchen_lake/Dishes.xml", "<FarmDishesInfo/>")
            .With("bundles/visitor_baker/girl.xml", "<Object/>")
            .With("bundles/windows_interview/Other.xml", "<Object/>");
        // One slip can be told from both sides: "kitchen_lak" names no bundle, and because of it
        // nobody loads "kitchen_lake". The sorting is ordinal so that neither the order of the two
        // steps nor the culture of the machine matters.
        Assert.Equal(
        [
            "assets/bundles/scene_farm_lake/Farm_Lake.xml(1): The 'Scene' start tag on line 1 position 2 does not match the end tag of 'Scen'. Line 1, position 10.",
            "assets/bundles/windows_interview/InterviewWindow.xml: the game waits for this window: write the template of InterviewWindow",
            "assets/configs/Main/BundleConfig.xml(2): there is no bundle \"kitchen_lak\"; did you mean \"kitchen_lake\"?",
            "assets/configs/Main/BundleConfig.xml(3): the game waits for assets/bundles/visitor_baker/Bakery.xml: does it have another name?",
            "assets/configs/Main/BundleConfig.xml(3): the game waits for assets/bundles/visitor_baker/baker.xml: does it have another name?",
            "assets/configs/Main/BundleConfig.xml: nobody would ever load \"farm_lake_iconsetup_spritesetup\": write a <bundle name=\"farm_lake_iconsetup_spritesetup\"/> with the tag of its neighbours",
            "assets/configs/Main/BundleConfig.xml: nobody would ever load \"kitchen_lake\": write a <bundle name=\"kitchen_lake\"/> with the tag of its neighbours",
            "assets/configs/Main/BundleConfig.xml: nobody would ever load \"windows_interview\": write a <bundle name=\"windows_interview\"/> with the tag of its neighbours",
            "assets/configs/Main/FarmsConfig.xml(1): \"Lake\" lacks assets/bundles/farm_lake_iconsetup_spritesetup/Farm_Lake_IconSetup.xml",
            "assets/configs/Main/FarmsConfig.xml(1): \"Lake\" lacks assets/bundles/farm_lake_upgrades_spritesetup/Farm_Lake_Upgrades.xml",
            "assets/configs/Main/FarmsConfig.xml(1): nobody would get to \"Lake\": its scene's bundle needs a scene=\"Farm_Lake\" in BundleConfig.xml",
        ], _files.Build(new AuthoredStep(), new ExpectedAssetsStep()).Problems.Lines().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_broken_template_is_told_once_and_ends_nothing()
    {
        // The dialog needs the pictures of Moss, whose template breaks off after its first tag.
        _files.With("configs/Main/DialogConfig.xml", "<root><dialogs><dialog id='Hello'><step><char name='Moss' emotion='glad'/></step></dialog></dialogs></root>")
            .With("bundles/dialog_character_moss_spritesetup/Moss.xml", "<DialogCharacterSpriteSetup><");
        // ConfigStep comes upon the broken template by way of the dialog but leaves it to
        // AuthoredStep, which tells it in the next build. If both spoke, the author would read of
        // it twice.
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        Assert.StartsWith("assets/bundles/dialog_character_moss_spritesetup/Moss.xml(1): ", Assert.Single(_files.Build(new AuthoredStep()).Problems.Lines()));
    }

    [Fact]
    public void Whatever_customers_order_can_be_cooked_in_that_level()
    {
        // Levels count from 0, so the upgrade "bread" with unlock_level 1 is there from the second
        // <level> on. The food "wheat" may be cooked but not served, since can_serve is false; it
        // is only the base of "bread". The endless config calls its farm Lake although its file is
        // for Hill, and the event brings its own list of upgrades, which holds "bread" but not
        // "Bed".
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name=\"Hill\"/>\n<farm name=\"Lake\"/></farms></root>")
            .With("configs/Balance/FarmConfig_Hill.xml", """
                <root><farm name="Hill">
                  <upgrades><upgrade name="Bed"/><upgrade name="bread" unlock_level="1"/></upgrades>
                  <foods><food name="wheat" upgrade="Bed" can_serve="false"/><food name="bread" base_food="wheat"/><food name="cake" upgrade="Bad"/></foods>
                  <aliases><alias name="toast" base_food="bread"><food value="butter"/></alias></aliases>
                </farm></root>
                """)
            .With("configs/Balance/FarmLevelsConfig_Hill.xml", """
                <root><levels>
                  <level><orders><order><food name="bread"/></order></orders></level>
                  <level><orders><order><food name="bread"/><food name="wheat"/></order></orders></level>
                </levels></root>
                """)
            .With("configs/Endless/EndlessFarmConfig_Hill.xml",
                "<root><common name=\"Lake\"/>\n<level_block><level><orders><order><food name=\"bread\"/><food name=\"tost\"/></order></orders></level></level_block></root>")
            .With("configs/Event/StrikeEventConfig.xml", """
                <root><event><common id="fair" start_time="2026-05-04" end_time="2026-05-05" custom_view_id="tent"/><levels_info farm_name="Hill"><level>
                  <level_info><orders><order><food name="bread"/></order></orders></level_info>
                  <upgrades><upgrade name="bread"/></upgrades>
                </level></levels_info></event></root>
                """)
            .With("bundles/strike_custom_tent/Tent.xml", "<Object><MetaStrikeEventCustomView sprites='a/1 a/2'/></Object>");
        // A food without an upgrade attribute takes the upgrade of its own name, so "bread" fails
        // in level 0 and passes in level 1. In the event that upgrade is given, but "bread" is
        // made from "wheat", which takes "Bed": the needs of the base food count as well. "tost"
        // gets the hint "toast", so an alias can be ordered like a food.
        Assert.Equal(
        [
            "assets/configs/Balance/FarmConfig_Hill.xml(3): \"cake\" belongs to no upgrade; did you mean \"Bed\"?",
            "assets/configs/Balance/FarmConfig_Hill.xml(4): there is no food \"butter\" above",
            "assets/configs/Balance/FarmLevelsConfig_Hill.xml(2): \"bread\" takes the upgrade \"bread\", which this level does not have",
            "assets/configs/Balance/FarmLevelsConfig_Hill.xml(3): nobody can order \"wheat\" here: FarmConfig_Hill serves nothing of that name",
            "assets/configs/Endless/EndlessFarmConfig_Hill.xml(1): the farm of this file is called \"Hill\"",
            "assets/configs/Endless/EndlessFarmConfig_Hill.xml(2): nobody can order \"tost\" here: FarmConfig_Hill serves nothing of that name; did you mean \"toast\"?",
            "assets/configs/Event/StrikeEventConfig.xml(2): \"bread\" takes the upgrade \"Bed\", which this level does not have",
            "assets/configs/Main/FarmsConfig.xml(2): \"Lake\" needs both assets/configs/Balance/FarmConfig_Lake.xml and assets/levels/Lake.txt",
        ], _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void What_a_level_brings_comes_and_is_quicker_than_its_guests_leave()
    {
        // The longest wait is what counts: of 50s and 30s that is 50s. The oven's 5s fits, but 4m
        // is 240s and cannot be in time for anyone.
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name=\"Hill\"/></farms></root>")
            .With("configs/Balance/FarmConfig_Hill.xml", """
                <root><farm name="Hill"><upgrades>
                  <upgrade name="Oven"><levels><level time="5s"/><level time="4m"/></levels></upgrade>
                  <upgrade name="Pan" unlock_level="11"/>
                </upgrades></farm></root>
                """)
            .With("configs/Balance/FarmLevelsConfig_Hill.xml", "<root><levels><level wait=\"50s\"/><level wait=\"30s\"/></levels></root>");
        // The two levels are 0 and 1, so a pan that comes with 11 is out of reach. That is only a
        // warning, as a farm may still get more levels.
        Assert.Equal(
        [
            "assets/configs/Balance/FarmConfig_Hill.xml(2): this takes 4m, but nobody waits longer than 50s there",
            "assets/configs/Balance/FarmConfig_Hill.xml(3): warning: the farm has only 2 levels, and the first is 0: so far nobody gets what comes with 11",
        ], _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void Whatever_customers_order_can_be_made_put_together_shown_and_named()
    {
        // Each order is followed through the scene, the templates it uses, the dishes, the
        // pictures and the texts. The oven's places are given in the <Use> and must be counted
        // from there, not from Oven.xml. "soup" has no picture, name or device either, but no
        // level orders it, so it is left in peace.
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name=\"Hill\"/></farms></root>")
            .With("configs/Balance/FarmConfig_Hill.xml", """
                <root><farm name="Hill">
                  <upgrades><upgrade name="Bed"><levels><level places="2"/><level price_soft="9"/></levels></upgrade><upgrade name="Oven" unlock_level="1"><levels><level places="2" overcook_time="8s"/></levels></upgrade><upgrade name="Tray"><levels><level places="1"/></levels></upgrade></upgrades>
                  <foods><food name="wheat" upgrade="Bed"/><food name="bread" cooking_item="wheat" upgrade="Bed"/>
                    <food name="pie" upgrade="Bed"/>
                    <food name="soup" upgrade="Bed"/></foods>
                  <aliases><alias name="toast" base_food="bread"><food value="wheat"/></alias>
                    <alias name="pile" base_food="wheat"><food value="bread"/></alias></aliases>
                </farm></root>
                """)
            .With("configs/Balance/FarmLevelsConfig_Hill.xml", """
                <root><levels>
                  <level><orders><order><food name="wheat"/><food name="bread"/></order></orders></level>
                  <level><orders><order><food name="bread"/><food name="toast"/><food name="pile"/><food name="pie"/></order></orders></level>
                </levels></root>
                """)
            .With("bundles/scene_farm_hill/Farm_Hill.xml", """
                <Scene><FarmStarter farmDishesInfo="kitchen_hill/Dishes" spriteSetup="kitchen_hill/FoodSprites"/>
                  <Object><UpgradeMachine upgradeName="Bed"/><ProducingCookingPlace foodName="wheat"/></Object>
                  <Use template="kitchen_hill/Oven"><UpgradeMachine places="#Left #Right"/></Use><FoodCombiner combineFoodName="wheat"/></Scene>
                """)
            .With("bundles/kitchen_hill/Oven.xml", "<Object><UpgradeMachine upgradeName='Oven'/><Object><CookingPlace filterFoods='bread rolls'/></Object></Object>")
            .With("bundles/kitchen_hill/Dishes.xml", "<FarmDishesInfo><dishInfos><DishInfo baseFood='bread'><additives><AdditiveInfo name='wheat'/></additives></DishInfo></dishInfos></FarmDishesInfo>")
            .With("bundles/kitchen_hill/FoodSprites.xml", """
                <FarmSpriteSetup><foodsSprites><FoodSprites foodType="wheat"><levels><FoodLevelSprites ready="a/b"/><FoodLevelSprites ready="a/b"/></levels></FoodSprites>
                  <FoodSprites foodType="bread"><levels><FoodLevelSprites order="a/b"/></levels></FoodSprites></foodsSprites></FarmSpriteSetup>
                """)
            // A farm for later.
            .With("configs/Balance/FarmConfig_Lake.xml",
                "<root><farm name=\"Lake\"><upgrades><upgrade name=\"Boat\"><levels><level price_soft=\"9\"/></levels></upgrade></upgrades></farm></root>")
            .With("bundles/farm_hill_upgrades_spritesetup/Farm_Hill_Upgrades.xml", "<FarmUpgradeSpriteSetup><UpgradeIcon upgradeName='Bed'/></FarmUpgradeSpriteSetup>")
            .With("texts/English/foods.xml", """
                <root><group name="Common"><group name="FarmMachineNames"><group name="Hill"><text name="Bed" text="Bed"/></group></group><group name="FoodNames"><group name="Hill">
                  <text name="wheat" text="Wheat"/><text name="bread" text="Bread"/><text name="toast" text="Toast"/><text name="pile" text="Pile"/>
                </group></group></group></root>
                """);
        // "bread" names the upgrade Bed, but the oven's CookingPlace makes it, so it needs the
        // Oven too, which is missing in level 0, and it can burn there because of overcook_time.
        // "toast" is bread with wheat, which Dishes allows and the combiner can add. "pile" is the
        // reverse, wheat with bread, and fails at both. Bed has two levels, so it needs "places",
        // a shop picture and food pictures for the second as well.
        Assert.Equal(
        [
            "assets/configs/Balance/FarmConfig_Hill.xml(2): \"Bed\" has no \"places\" at this level, but at others",
            "assets/configs/Balance/FarmConfig_Hill.xml(2): \"Bed\" has only 1 of these places in its template: add the others there",
            "assets/configs/Balance/FarmConfig_Hill.xml(2): \"Tray\" does not stand in assets/bundles/scene_farm_hill/Farm_Hill.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(2): the shop has no picture of this: write <UpgradeIcon upgradeName=\"Bed\" level=\"1\" sprite=\"...\"/> in assets/bundles/farm_hill_upgrades_spritesetup/Farm_Hill_Upgrades.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(3): \"bread\" can burn, but nobody would see it: give it a \"perished\" picture in assets/bundles/kitchen_hill/FoodSprites.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(3): \"bread\" has pictures for only 1 of the 2 levels of \"Bed\": add the others in assets/bundles/kitchen_hill/FoodSprites.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(3): the farmer does not know that \"wheat\" becomes \"bread\": write <FoodChainInfo foods=\"wheat bread\"/> in assets/bundles/scene_farm_hill/Farm_Hill.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(4): \"pie\" has no name: write the text \"Common.FoodNames.Hill.pie\"",
            "assets/configs/Balance/FarmConfig_Hill.xml(4): \"pie\" has no picture for orders: give it a FoodSprites in assets/bundles/kitchen_hill/FoodSprites.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(4): no device makes \"pie\": let one of those in assets/bundles/scene_farm_hill/Farm_Hill.xml do it, by its filterFoods or foodName",
            "assets/configs/Balance/FarmConfig_Hill.xml(7): \"bread\" may not go onto \"wheat\": allow it in assets/bundles/kitchen_hill/Dishes.xml",
            "assets/configs/Balance/FarmConfig_Hill.xml(7): no device adds \"bread\": let one of those in assets/bundles/scene_farm_hill/Farm_Hill.xml do it",
            "assets/configs/Balance/FarmLevelsConfig_Hill.xml(2): \"bread\" takes the upgrade \"Oven\", which this level does not have",
        ], _files.Build(new ConfigStep()).Problems.Lines().Order(StringComparer.Ordinal));
    }

    /// <summary>All texts of a language, as the game reads them.</summary>
    private Dictionary<string, string> ReadBuilt(string language)
    {
        using BundleFile built = _files.Open("resources");
        var table = new XmlDocument();
        // The entry is found by the end of its name, as in "LocaleConfig_German". Single throws if
        // the language was not built or if two entries match.
        table.LoadXml(Encoding.UTF8.GetString(built.Read(built.Entries.Single(entry => entry.Name.EndsWith(language)))));
        var read = new LocaleConfig();
        // Reading with the game's own LocaleConfig turns groups into full names such as "A.One",
        // so the tests compare keys as the game would look them up.
        read.Load(table.DocumentElement!);
        return read.Translations;
    }
}

using Tillory.Core.Controller;

namespace Tillory.ContentBuilder.Tests.Configs;

/// <summary>Events and offers in order, and each way to spoil them.</summary>
public sealed class EventCheckerTests : IDisposable
{
    private static readonly Dictionary<string, string> Events = new()
    {
        ["levels/Roads.txt"] = $"""
            first: 2026-12-18
            days: 14
            times: 2
            farm: Hill
            unlock: Hill,3
            gift: soft="9"
            road: First | cook
            machines: Cow:1:true milk:1
            {string.Join('\n', Enumerable.Range(1, 8).Select(static level => $"{level} | 9 guests | 5 | 30 | Points 9 | | | More milk | milk"))}
            """,
        ["configs/Main/BundleConfig.xml"] = "<root><bundle name='visitor_cook'/></root>",
        ["configs/Main/FarmsConfig.xml"] = "<root><farms><farm name='Hill'/></farms></root>",
        ["configs/Balance/FarmLevelsConfig_Hill.xml"] = "<root><levels><level/><level/><level/></levels></root>",
        ["configs/Balance/FarmConfig_Hill.xml"] = """
            <root><farm name='Hill'><upgrades><upgrade name='Cow'/><upgrade name='milk'/></upgrades><foods><food name='milk'/></foods></farm></root>
            """,
        ["configs/Endless/EndlessConfig.xml"] = """
            <root><stages><stage suns="10"/>
            <stage suns="20"/></stages>
            <pumpkins><pumpkin><reward soft="1"/><reward soft="2"/></pumpkin></pumpkins></root>
            """,
        ["configs/Main/DefsConfig.xml"] = """
            <root><tutorials><tutorial name="Hill_Cow"/></tutorials><lives restore_lives_price="20"/><boosters><booster type="Zen" soft="30" buy_amount="3"/></boosters>
            <advertisement><meta_ad><set>
            <step soft="1"/><step soft="1"/><step soft="1"/><step soft="1"/>
            <step boosters="Zen:1"/></set></meta_ad></advertisement></root>
            """,
        ["configs/Main/SalesConfig.xml"] = """
            <root><sales><sale name="Fair" view_id="tent" interval="7d" start="2026-01-01" end="2026-01-02"/>
            <sale name="Picnic" view_id="tent" blocking_sales="Sunrise"/>
            <sale name="Rain" view_id="tent" price_soft="40" discount="50" discount_type="BiggerReward" unlimited_lives="2h" boosters="Zen:2"/></sales></root>
            """,
        // 100 coins for 1 dollar, 400 for 2
        ["configs/Main/ShopConfig.xml"] = """
            <root><soft_packs><soft_pack product_id="few" price="1" soft="100"/><soft_pack product_id="many" price="2" soft="400"/></soft_packs>
            <no_ads_offer product_id="calm" price="2"/></root>
            """,
        ["configs/Main/StarterPackConfig.xml"] = """
            <root><starter_pack name="Hello">
            <bundle product_id="small" price="1.5" discount="50" discount_label="LesserPrice"><reward soft="240" unlimited_lives="9h"/></bundle>
            <bundle product_id="big" price="1.5" discount="100" discount_label="BiggerReward"><reward soft="600"/></bundle></starter_pack></root>
            """,
        ["configs/Main/DialogConfig.xml"] = """
            <root><dialogs><dialog id="Hello">
            <step><char name="Cook" emotion="Happy"/></step></dialog></dialogs></root>
            """,
        ["bundles/strike_custom_tent/Tent.xml"] = "<Object><MetaStrikeEventCustomView sprites='a/1 a/2 a/3 a/4 a/5 a/6 a/7 a/8'/></Object>",
        ["texts/English/foods.xml"] = "<root><text name='Common.FoodNames.Hill.milk' text='Milk'/></root>",
        ["texts/English/offers.xml"] = "<root><text name='Sales.Fair.Title' text='A'/><text name='Sales.Picnic.Title' text='B'/><text name='Sales.Rain.Title' text='C'/></root>",
        ["texts/English/story.xml"] = "<root><group name='Dialog'><group name='Hello'><text name='Step_0' text='Hello'/></group></group></root>",
        ["bundles/dialog_character_cook_spritesetup/Cook.xml"] = "<DialogCharacterSpriteSetup><emotions><EmotionSprite emotionName='Happy'/></emotions></DialogCharacterSpriteSetup>",
    };

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("Roads.txt", 0, "", "", "")]
    [InlineData("Roads.txt", 7, "8 | 9 guests | 5 | 30 | Points 9 | | | More milk | milk", "", "\"road_2027_01_01\" has 7 levels, but the map has places for 8")]
    [InlineData("Roads.txt", 7, "First | cook", "First | cook | tent", "8 wins need 9 pictures of \"tent\", not 8: one before the first, and one for each")]
    [InlineData("Roads.txt", 7, "First | cook", "First | cook | tend", "there is no building \"tend\": write a template with a MetaStrikeEventCustomView in assets/bundles/strike_custom_tend")]
    [InlineData("Roads.txt", 7, "First | cook", "First | cock", "there is no guest \"visitor_cock\" in BundleConfig; did you mean \"cook\"?")]
    [InlineData("Roads.txt", 7, "days: 14", "days: 0", "\"road_2026_12_18\" must end after it has started")]
    [InlineData("Roads.txt", 3, "times: 2", "time: 2", "nobody knows \"time:\" here; did you mean \"times\"?")]
    [InlineData("Roads.txt", 0, "gift: soft=\"9\"", "", "a line \"gift: ...\" is missing")]
    [InlineData("Roads.txt", 6, "gift: soft=\"9\"", "gift: soft=9", "write a gift like \"gift: soft=\"300\" boosters=\"Shield:3 Zen:1\"\"")]
    [InlineData("Roads.txt", 6, "gift: soft=", "gift: sofd=", "RewardInfo has no attribute \"sofd\"; did you mean \"soft\"?")]
    [InlineData("Roads.txt", 7, "milk:1", "milk:1:true", "a level can explain one machine, not Cow and milk")]
    [InlineData("DefsConfig.xml", 7, "Hill_Cow", "Hill_Hen", "there is no lesson \"Hill_Cow\" in DefsConfig; did you mean \"Hill_Hen\"?", "Roads.txt")]
    [InlineData("EndlessConfig.xml", 2, "20", "10", "each stage must take more suns than the one before: they are counted from the empty chest")]
    [InlineData("EndlessConfig.xml", 3, "<reward soft=\"2\"/>", "", "a pumpkin must have a reward for each of the 2 stages")]
    [InlineData("DefsConfig.xml", 2, "<step boosters=\"Zen:1\"/>", "", "a set must have 5 steps, one for each place in the films' window")]
    [InlineData("DefsConfig.xml", 4, "Zen:1", "Zen:1 Shield:1", "a step gives either coins or boosters of one kind")]
    [InlineData("DefsConfig.xml", 4, "<step boosters", "<step lives=\"1\" boosters", "a step gives either coins or boosters of one kind")]
    [InlineData("SalesConfig.xml", 2, "Sunrise", "Sunrise,Fair",
        "\"Fair\" comes again and again: from its first end on, \"Picnic\" would never start. Take it out of blocking_sales")]
    [InlineData("SalesConfig.xml", 2, "blocking_sales=\"Sunrise\"",
        "product_id=\"picnic\" lives=\"1\" suns=\"1\" unlimited_lives=\"1h\" boosters=\"Zen:1 Shield:1 PanicButton:1\" "
            + "unlimited_boosters=\"Zen:1h\"",
        "\"picnic\" sells 7 things beside coins, but its window has places for 6")]
    [InlineData("SalesConfig.xml", 1, "view_id=\"tent\" interval", "view_id=\"tend\" interval",
        "\"Fair\" would never start: its view_id \"tend\" needs tend_meta_icon.svg, tend_window_background.svg, tend_window_header_background.svg, "
            + "tend_window_bottom_left_decor.svg, tend_window_bottom_right_decor.svg in assets/served/sales, or in assets/resources/Sales for new games alone")]
    [InlineData("SalesConfig.xml", 1, "end=\"2026-01-02\"", "end=\"2025-01-02\"", "\"Fair\" would never start: it ends before it begins")]
    [InlineData("SalesConfig.xml", 3, "price_soft=\"40\"", "price_soft=\"41\"", "\"Rain\" promises 50 %, but the shop sells the same for 60 coins: let it cost 40 at most")]
    [InlineData("SalesConfig.xml", 3, "BiggerReward", "LesserPrice", "\"Rain\" promises 50 %, but the shop sells the same for 60 coins: let it cost 30 at most")]
    [InlineData("StarterPackConfig.xml", 2, "price=\"1.5\" discount=\"50\"", "price=\"1.51\" discount=\"50\"",
        "\"small\" promises 50 %, but the shop sells the same for 3.00 dollars: let it cost 1.50 at most")]
    [InlineData("StarterPackConfig.xml", 3, "600", "599", "\"big\" promises 100 %, but the shop sells the same for 3.00 dollars: let it cost 1.49 at most")]
    [InlineData("ShopConfig.xml", 2, "price=\"2\"/></root>", "price=\"2\" discount=\"40\"/></root>",
        "\"calm\" is sold nowhere else, so it cannot be cheaper than anywhere: take out its discount")]
    [InlineData("ShopConfig.xml", 1, "<root>", "<root><common init_show_pack_index_0=\"1\" init_show_pack_index_1=\"2\"/>",
        "\"init_show_pack_index_1\" is no place in its list, and nobody could open the shop: the first is 0")]
    [InlineData("DialogConfig.xml", 2, "<step>", "<step focus=\"Mill\">", "the menu cannot show \"Mill\", and all dialogs are held there: take out the focus")]
    [InlineData("DialogConfig.xml", 2, "Happy", "Sad", "\"Cook\" has no portrait \"Sad\"")]
    [InlineData("DialogConfig.xml", 2, "Cook", "Cow", "there are no portraits of \"Cow\": write bundles/dialog_character_cow_spritesetup/Cow.xml")]
    [InlineData("DialogConfig.xml", 2, "</step>", "</step><step><char name=\"Cook\" emotion=\"Happy\" position=\"Left\"/></step>",
        "\"Cook\" would not be seen: somebody must stand there from the first step on")]
    [InlineData("offers.xml", 3, "Rain", "Rian", "players could not read what \"Rain\" is: write the text \"Sales.Rain.Title\"", "SalesConfig.xml")]
    [InlineData("story.xml", 2, "Step_0", "Step_1", "there is no text \"Dialog.Hello.Step_0\"", "DialogConfig.xml")]
    public void What_spoils_an_event_is_told(string file, int line, string right, string wrong, string problem, string? at = null)
    {
        foreach (string picture in SaleCdnResourceNames.AllNecessaryResourcesNames) _files.With($"resources/Sales/tent_{picture}.svg", "");
        foreach ((string path, string text) in Events) _files.With(path, path.EndsWith(file) && right.Length > 0 ? text.Replace(right, wrong) : text);
        string[] problems = [.. _files.Build(new ConfigStep()).Problems.Lines()];
        string place = Events.Keys.First(path => path.EndsWith(at ?? file));
        if (problem.Length == 0) Assert.Empty(problems);
        else Assert.Contains(line == 0 ? $"assets/{place}: {problem}" : $"assets/{place}({line}): {problem}", problems);
    }
}

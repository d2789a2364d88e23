using System.Xml;
using System.Xml.Linq;
using System.Xml.Schema;
using QN.Core.ConfigSerializer;
using QN.Core.Utils;
using QN.Utils;
using Tillory.ContentBuilder.Schemas;

namespace Tillory.ContentBuilder.Tests.Schemas;

public sealed class SchemaMakerTests
{
    private const string Menu = "<root level='America,3'><dish name='soup' price='2'/><dish name='stew' price='3' time='5m' rule='None'/></root>";

    private enum Rule { None, NoBurn, Unknown }

    [Theory]
    [InlineData("", "", true)]
    [InlineData("level='America,3'", "", false)]
    [InlineData("America,3", "America", false)]
    [InlineData("price='3'", "price='0'", false)]
    [InlineData("price='3'", "", false)]
    [InlineData("time='5m'", "", true)]
    [InlineData("time='5m'", "time='5'", false)]
    [InlineData("None", "NoBurn", true)]
    [InlineData("None", "Unknown", false)]
    [InlineData("stew", "soup", false)]
    [InlineData("stew", "a stew", false)]
    [InlineData("</root>", "<dish name='cake' price='4'/></root>", false)]
    [InlineData("</root>", "<hints><hint value='salt'/></hints></root>", true)]
    [InlineData("</root>", "<hints/></root>", false)]
    [InlineData("</root>", "<cook/></root>", false)]
    [InlineData("</root>", "<cook/><oven/></root>", true)]
    [InlineData("</root>", "<oven/><cook/></root>", false)]
    [InlineData("<root", "<root secret='1'", false)]
    public void A_schema_wants_what_the_record_says(string part, string other, bool isRight) =>
        Assert.Equal(isRight, Pass(part.Length == 0 ? Menu : Menu.Replace(part, other), SchemaMaker.MakeBase(), SchemaMaker.Make(typeof(MenuConfig))));

    [Theory]
    [InlineData(typeof(FarmLevelsConfig), "<levels><level index='0' timer='True' visitors='0'><orders><order type='Normal'/></orders></level></levels>")]
    [InlineData(typeof(FarmConfig), "<farm><upgrades><upgrade><levels><level unlock_level='-1' price_soft='0'/></levels></upgrade></upgrades></farm>")]
    [InlineData(typeof(MetaConfig), "<factories><factory parent='Mill'><production input_max='3'/></factory></factories>")]
    [InlineData(typeof(DialogConfig), "<dialogs><dialog><step><char name='cook'/></step></dialog></dialogs>")]
    [InlineData(typeof(ABTestConfig), "<test name='a' start_time='soon'/><migrations/><test cfg_ver='1'/>")]
    [InlineData(typeof(BundleConfig), "<bundle name='a'/>")]
    public void Other_configs_than_ours_may_say_all_that_a_record_reads(Type config, string content)
    {
        Assert.False(Pass($"<root>{content}</root>", SchemaMaker.MakeBase(), SchemaMaker.Make(config)));
        Assert.True(Pass($"<root>{content}</root>", OutlineMaker.MakeBase(), OutlineMaker.Make(config)));
        Assert.False(Pass($"<root>{content}<animal/></root>", OutlineMaker.MakeBase(), OutlineMaker.Make(config)));
    }

    [Fact]
    public void Whatever_a_config_writes_the_game_takes_from_others()
    {
        var cache = new ReflectionCache(new ConsoleLogger());
        var writer = new CustomXmlSerializer(cache, new ConsoleLogger());
        Assert.All(SchemaMaker.Configs, config =>
        {
            string text = writer.SerializeToNewNode((IParseableConfig)Activator.CreateInstance(config)!, new XmlDocument(), "root").OuterXml;
            Assert.True(Pass(text, OutlineMaker.MakeBase(), OutlineMaker.Make(config)), text);
        });
    }

    private static bool Pass(string text, params IEnumerable<XElement> schemas)
    {
        var set = new XmlSchemaSet();
        foreach (XElement schema in schemas) set.Add(null, schema.CreateReader());
        bool isRight = true;
        XDocument.Parse(text).Validate(set, (_, _) => isRight = false);
        return isRight;
    }

    [Unique("dish", "@name")]
    private sealed class MenuConfig : IParseableConfig
    {
        [ConfigValue("level"), CustomValue("LevelId")] public string Level { get; set; } = "";
        [ConfigValue("secret"), ConfigAccess(AccessRules.Transient)] public int Secret { get; set; }
        [ConfigValue("dish", Position = 1), CustomRange(1, 2)] public List<Dish> Dishes { get; set; } = [];
        [ConfigValue("hint", ParentName = "hints", Position = 2), Optional] public List<string> Hints { get; set; } = [];
        [ConfigValue("cook", Position = 3)] public Helper? Cook { get; set; }
        [ConfigValue("oven", Position = 3)] public Helper? Oven { get; set; }
    }

    private sealed class Dish : IParseableConfig
    {
        [ConfigValue("name")] public string Name { get; set; } = "";
        [ConfigValue("price"), AtLeast(1)] public int Price { get; set; }
        [ConfigValue("time"), Optional] public TimeDelta Time { get; set; }
        [ConfigValue("rule"), Optional] public Rule Rule { get; set; }
    }

    private sealed class Helper : IParseableConfig
    {
        [ConfigValue("works")] public bool Works { get; set; }
    }
}

using System.Xml.Linq;
using System.Xml.Schema;
using QN.Core.ConfigSerializer;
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
    public void A_schema_wants_what_the_record_says(string part, string other, bool isRight)
    {
        var schemas = new XmlSchemaSet();
        foreach (XElement schema in new[] { SchemaMaker.MakeBase(), SchemaMaker.Make(typeof(MenuConfig)) }) schemas.Add(null, schema.CreateReader());
        var faults = new List<string>();
        XDocument.Parse(part.Length == 0 ? Menu : Menu.Replace(part, other)).Validate(schemas, (_, fault) => faults.Add(fault.Message));
        Assert.Equal(isRight, faults.Count == 0);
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

using System.Xml;

namespace Tillory.Tests.Serializer;

public sealed class ConfigWriterTests
{
    private static readonly EngineConsoleLogger Logger = new();
    private readonly ReflectionCache _cache = new(Logger);

    [Fact]
    public void What_is_written_reads_the_same()
    {
        var menu = new Menu
        {
            Dishes = [new Dish { Index = 0, Name = "pie", Time = TimeDelta.FromSec(65) }, new Dish { Index = 4, Name = "tea" }],
            ByName = new Dictionary<string, Dish> { ["lemon"] = new() { Index = 1, Name = "lemon" } },
            Tips = [Taste.Sour],
            Reward = new Coins { Soft = 4 },
            Bonus = new Coins { Soft = 3 },
            Gifts = [new Coins { Soft = 6 }],
        };
        XmlDocument document = Write(menu);
        Assert.Equal(
            """<root soft="3"><tip value="Sour" /><gifts><gift soft="6" /></gifts><reward soft="4" />"""
            + """<prices><price index="1" name="lemon" time="7s" /></prices>"""
            + """<dishes><dish name="pie" time="1m 5s" /><dish index="4" name="tea" time="7s" /></dishes></root>""", document.OuterXml);

        var copy = new Menu();
        Assert.True(new CustomXmlParser(_cache, Logger).ParseConfig(copy, document));
        Assert.Equal(document.OuterXml, Write(copy).OuterXml);
    }

    [Theory]
    [InlineData(null, """<root cfg_ver="2" float_field="0" introduced_value="false" />""")]
    [InlineData(1, """<root cfg_ver="1" float_field="0" deprecated_value="false" introduced_value="false" />""")]
    [InlineData(0, """<root float_field="0" deprecated_value="false" />""")]
    public void An_older_format_can_be_written(int? version, string expected)
    {
        QN.Core.ConfigSerializer.VersionInfo? context = null;
        if (version is { } older)
        {
            context = SerializationContext.CreateVersionInfo("1.0", _cache);
            Assert.Equal(2, context.RawElementVersions[typeof(SampleConfig).FullName!]);
            context.RawElementVersions[typeof(SampleConfig).FullName!] = older;
            context = ReadBack(context);
        }
        Assert.Equal(expected, new CustomXmlSerializer(_cache, Logger, context).SerializeToNewDocument(new SampleConfig()).OuterXml);
    }

    [Fact]
    public void Defaults_are_left_out_as_the_property_says()
    {
        Assert.Equal("""<error always="0"><kept /></error>""", Write(new Defaults()).OuterXml);
        Assert.Equal("""<error plain="1" always="1" skipped="1" five="0"><kept><i value="0" /></kept><gone><i value="0" /></gone></error>""",
            Write(new Defaults { Plain = 1, Always = 1, Skipped = 1, Five = 0, Kept = [0], Gone = [0] }).OuterXml);
    }

    private QN.Core.ConfigSerializer.VersionInfo ReadBack(QN.Core.ConfigSerializer.VersionInfo info)
    {
        var read = new QN.Core.ConfigSerializer.VersionInfo();
        new CustomXmlParser(_cache, Logger).ParseConfig(read, Write(info));
        return read;
    }

    private XmlDocument Write(IParseableConfig record) => new CustomXmlSerializer(_cache, Logger).SerializeToNewDocument(record);

    private sealed class Defaults : IParseableConfig
    {
        [ConfigValue("plain")] public int Plain { get; set; }
        [ConfigValue("always", Mode = SerializationMode.AlwaysUseDefaultValue)] public int Always { get; set; }
        [ConfigValue("skipped", Mode = SerializationMode.TrySkipDefaultValue)] public int Skipped { get; set; }

        [ConfigValue("five", Mode = SerializationMode.TrySkipDefaultValue), SerializationModeDefaultValueFormat(5)]
        public int Five { get; set; } = 5;

        [ConfigValue("i", ParentName = "kept")] public List<int> Kept { get; set; } = [];
        [ConfigValue("i", ParentName = "gone", Mode = SerializationMode.TrySkipDefaultValue)] public List<int> Gone { get; set; } = [];
    }
}

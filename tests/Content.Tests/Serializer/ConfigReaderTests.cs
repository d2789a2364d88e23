/*
 * Feeds short XML texts to CustomXmlParser and checks which values end up in the attributed
 * properties of the config objects. Read parses the root element and insists on success, while the
 * tests for refusals call the parser themselves and follow its messages through a LogWatch. No
 * state is shared between documents apart from the parser and its reflection cache.
 */
using System.Xml;

namespace Tillory.Tests.Serializer;

public sealed class ConfigReaderTests
{
    private readonly CustomXmlParser _parser = new(new ReflectionCache(new EngineConsoleLogger()), new EngineConsoleLogger());

    [Fact]
    public void A_record_is_read_with_all_that_is_in_it()
    {
        SampleConfig config = Read<SampleConfig>(SampleConfig.Document);
        Assert.Equal(("test string field", 5, 0.1f, false), (config.StringField, config.IntField, config.FloatField, config.IntroducedValue));
        Assert.Equal([0, 1, 2, 3, 4, 6], config.Ints);
        Assert.Equal(new Dictionary<string, string> { ["a"] = "0", ["b"] = "1", ["c"] = "2" }, config.StringDict);
        SampleConfigChild child = config.Child!;
        Assert.Equal(("qwer", 1.51f, new DateTime(2019, 12, 19, 20, 0, 0), true), (child.StringParam, child.FloatParam, child.DateTime, child.BoolParam));
        // A set promises no order, hence the sorting.
        Assert.Equal(["a", "b", "c"], child.Set.Order());
    }

    /// <summary>
    /// A missing or unreadable version counts as older than 1. The introduced property is read from
    /// version 1 on and the deprecated one up to version 1, so only version 1 reads both.
    /// </summary>
    [Theory]
    [InlineData("", false, true)]
    [InlineData("cfg_ver='x'", false, true)]
    [InlineData("cfg_ver='1'", true, true)]
    [InlineData("cfg_ver='2'", true, false)]
    public void Only_the_format_versions_own_properties_are_read(string version, bool introduced, bool deprecated)
    {
        SampleConfig config = Read<SampleConfig>($"<root {version} introduced_value='true' deprecated_value='true'/>");
        Assert.Equal((introduced, deprecated), (config.IntroducedValue, config.DeprecatedValue));
    }

    [Fact]
    public void A_newer_format_is_refused_whole()
    {
        using var log = new LogWatch();
        var config = new SampleConfig();
        Assert.False(_parser.ParseConfig(config, Parse("<root cfg_ver='3' int_field='5'/>")));
        Assert.False(_parser.ParseConfig(config, Parse("<other/>")));
        // The field still has its default, so the version is checked before a property is set.
        Assert.Equal(0, config.IntField);
        Assert.Equal(
            ["ReflectingParser: Version of 'Tillory.Tests.Serializer.SampleConfig' is 3, which, max supported is 2", "ReflectingParser: Cannot parse config.'"],
            log.Records.Select(record => record.Text));
    }

    [Fact]
    public void Lists_number_their_records_and_keep_defaults()
    {
        // Numbers count dishes only: the dish outside the list and the other element take none, so
        // the second dish gets 1. An explicit index wins, and empty or missing values keep
        // "unnamed" and 7. The last dish is refused for its version, yet stays in the list with
        // its defaults and -1.
        Menu menu = Read<Menu>("<root><dish name='outside'/><dishes><dish name='pie' time='1m 5s'/><other/><dish name=''/><dish index='9' time='10ms'/><dish cfg_ver='1' name='x'/></dishes></root>");
        Assert.Equal([(0, "pie", 65f, true), (1, "unnamed", 7f, true), (9, "unnamed", 0f, true), (-1, "unnamed", 7f, false)],
            menu.Dishes.Select(dish => (dish.Index, dish.Name, dish.Time.Sec, dish.IsReady)));
        Assert.Empty(Read<Menu>("<root/>").Dishes);
    }

    [Fact]
    public void Maps_and_sets_have_their_own_forms()
    {
        // The map takes its key from the record's name. The empty tip is skipped and the repeated
        // one is kept once.
        Menu menu = Read<Menu>("<root><prices><price name='tea' time='2s'/></prices><tip value='Sour'/><tip value=''/><tip value='Sour'/><tip value='Sweet'/></root>");
        Assert.Equal(2f, menu.ByName["tea"].Time.Sec);
        Assert.Equal([Taste.Sour, Taste.Sweet], menu.Tips);
        // A repeated key is not logged and skipped; the exception ends the whole read.
        Assert.Throws<ArgumentException>(() => Read<Menu>("<root><prices><price name='tea'/><price name='tea'/></prices></root>"));
    }

    [Fact]
    public void A_type_with_its_own_load_may_read_the_owners_element()
    {
        // Bonus takes 3 from the root element itself, Reward takes the first of its two elements,
        // and a gift without the attribute gets 0.
        Menu menu = Read<Menu>("<root soft='3'><reward soft='4'/><reward soft='5'/><gifts><gift soft='6'/><gift/></gifts></root>");
        Assert.Equal((3, 4), (menu.Bonus!.Soft, menu.Reward!.Soft));
        Assert.Equal([6, 0], menu.Gifts.Select(gift => gift.Soft));
        Assert.Null(Read<Menu>("<root/>").Reward);
    }

    [Fact]
    public void An_unsupported_property_costs_only_itself()
    {
        using var log = new LogWatch();
        // B follows the unsupported property and must still be read.
        Assert.Equal(2, Read<Odd>("<root a='1' b='2'/>").B);
        Assert.Equal("ReflectingParser: Type of property 'System.Version' in class 'Tillory.Tests.Serializer.ConfigReaderTests+Odd' is not supported.",
            Assert.Single(log.Records).Text);
    }

    private static XmlDocument Parse(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document;
    }

    private T Read<T>(string xml) where T : IParseableConfig, new()
    {
        var config = new T();
        Assert.True(_parser.ParseConfig(config, Parse(xml).DocumentElement, 0));
        return config;
    }

    private sealed class Odd : IParseableConfig
    {
        [ConfigValue("a")] public Version? A { get; set; }
        [ConfigValue("b")] public int B { get; set; }
    }
}

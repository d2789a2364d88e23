namespace Tillory.Tests.Serializer;

public sealed class SimpleValueTests
{
    private readonly ReflectionCache _cache = new(new EngineConsoleLogger());

    /// <summary>What a text is read as, shown by writing it again in the format given last.</summary>
    [Theory]
    [InlineData(typeof(bool), " TRUE ", "", "true")]
    [InlineData(typeof(bool), "1", "", "false")]
    [InlineData(typeof(int), "1,000", "", "1000")]
    [InlineData(typeof(int), "(7)", "", "-7")]
    [InlineData(typeof(int), "1.5", "", "0")]
    [InlineData(typeof(uint), "-1", "", "0")]
    [InlineData(typeof(ulong), "18446744073709551615", "", "18446744073709551615")]
    [InlineData(typeof(float), "0.125", "", "0.12")]
    [InlineData(typeof(float), "0.135", "", "0.14")]
    [InlineData(typeof(float), "0.125", "3", "0.125")]
    [InlineData(typeof(float), "0.125", "-3", "0.12")]
    [InlineData(typeof(float), "1e99", "", "0")]
    [InlineData(typeof(DateTime), "2019-12-19 20-00", "", "2019-12-19 20-00")]
    [InlineData(typeof(DateTime), "2019-12-19", "dd.MM.yyyy", "19.12.2019")]
    [InlineData(typeof(DateTime), "2019-12-19 20:00", "", null)]
    [InlineData(typeof(DateTime), "1899-12-31", "", null)]
    [InlineData(typeof(TimeDelta), "90", "", "90")]
    [InlineData(typeof(TimeDelta), "1.255", "sec", "1.25")]
    [InlineData(typeof(TimeDelta), "1500.9", "ms", "1500")]
    [InlineData(typeof(TimeDelta), "90", "min", "90")]
    [InlineData(typeof(TimeDelta), "1.5", "whatever", "1.5")]
    [InlineData(typeof(TimeDelta), "1d 2h 3m 4.5s", "cmplx", "1d 2h 3m 4.5s")]
    [InlineData(typeof(TimeDelta), "1m 1.5s", "cmplx_s", "61.5s")]
    [InlineData(typeof(TimeDelta), "10ms", "cmplx", "0s")]
    [InlineData(typeof(TimeDelta), "1e38", "hr", "0")]
    [InlineData(typeof(DayOfWeek), "Friday", "", "Friday")]
    [InlineData(typeof(DayOfWeek), "5", "", "Friday")]
    [InlineData(typeof(FileAccess), "Read, Write", "", "ReadWrite")]
    [InlineData(typeof(Type), "QN.Utils.TimeDelta", "", "QN.Utils.TimeDelta")]
    [InlineData(typeof(Type), "System.Xml.XmlDocument, System.Private.Xml", "", null)]
    public void Texts_are_read_and_written(Type type, string text, string format, string? written)
    {
        object? value = _cache.GetSimpleTypeParser(type)!.ParseValue(text, format);
        Assert.Equal(written, _cache.GetSimpleTypeSerializer(type)!.SerializeValue(value, format));
    }

    [Fact]
    public void A_wrong_enum_text_is_logged_and_reads_as_the_first_member()
    {
        using var log = new LogWatch();
        Assert.Equal(Taste.Sweet, _cache.GetSimpleTypeParser(typeof(Taste))!.ParseValue("sour", ""));
        Assert.Equal("Failed to convert 'sour' to Taste", Assert.Single(log.Records).Exception!.Message);
    }

    [Fact]
    public void A_game_may_read_an_enumeration_its_own_way()
    {
        var cache = new ReflectionCache(new EngineConsoleLogger(), [new SourParser()]);
        Assert.Equal(Taste.Sour, cache.GetSimpleTypeParser(typeof(Taste))!.ParseValue("whatever", ""));
    }

    private sealed class SourParser : SimpleTypeParser
    {
        public override Type GetParserType() => typeof(Taste);

        public override object ParseValue(string text, string format) => Taste.Sour;
    }
}

/*
 * Checks how single values become XML attributes and are read back: the exact text written, the
 * spellings accepted, and what happens to text that does not fit. All tests write to or read from
 * one element, new for each case. Reading comes in two forms, GetAttrValue with a fallback and
 * TryGetAttrValue with a success flag, and bad input must end in one of these and not in an
 * exception.
 */
using System.Globalization;
using System.Xml;

namespace Tillory.Tests.Xml;

public sealed class XmlValueTests
{
    private readonly XmlElement _element = new XmlDocument().CreateElement("e");

    /// <summary>
    /// Seven significant digits are kept: 12345678 has eight, so it is rounded to 1.234568 and gets
    /// an exponent. Small numbers switch to an exponent between 0.0001 and 0.00001.
    /// </summary>
    [Theory]
    [InlineData(0.1f, "0.1")]
    [InlineData(1234567f, "1234567")]
    [InlineData(12345678f, "1.234568E+07")]
    [InlineData(0.0001f, "0.0001")]
    [InlineData(0.00001f, "1E-05")]
    public void Fractions_have_seven_digits(float value, string text)
    {
        _element.AddAttrValue("v", value);
        Assert.Equal(text, _element.GetAttribute("v"));
    }

    /// <summary>
    /// Thousands separators, blanks around the number, brackets for a minus and a fraction of zeros
    /// are accepted. The fallback -1 answers for a real fraction, a number above int.MaxValue, an
    /// empty text and a missing attribute.
    /// </summary>
    [Theory]
    [InlineData("1,000", 1000)]
    [InlineData(" 42 ", 42)]
    [InlineData("(7)", -7)]
    [InlineData("5.00", 5)]
    [InlineData("5.5", -1)]
    [InlineData("3000000000", -1)]
    [InlineData("", -1)]
    [InlineData(null, -1)]
    public void Whole_numbers_are_read_leniently(string? text, int expected)
    {
        if (text != null) _element.SetAttribute("v", text);
        Assert.Equal(expected, _element.GetAttrValue("v", -1));
    }

    /// <summary>
    /// Digits alone count seconds since 1970 in UTC. A text needs a hyphen between hours and
    /// minutes, so 14:30 is refused. The last number fits a long but lies far beyond the year 9999,
    /// where DateTime ends.
    /// </summary>
    [Theory]
    [InlineData("1700000000", "2023-11-14T22:13:20")]
    [InlineData("2021-03-05 14-30", "2021-03-05T14:30:00")]
    [InlineData("2021-03-05", "2021-03-05T00:00:00")]
    [InlineData("2021-03-05 14:30", null)]
    [InlineData("9000000000000000000", null)]
    public void Dates_are_seconds_or_texts(string text, string? expected)
    {
        _element.SetAttribute("v", text);
        Assert.Equal(expected, _element.TryGetAttrValue("v", out DateTime date) ? date.ToString("s", CultureInfo.InvariantCulture) : null);
    }

    /// <summary>
    /// "1m 30s" is 60,000 + 30,000 milliseconds. The unit "ms" is refused, and so is a number that
    /// fits a long but is too large for a duration.
    /// </summary>
    [Theory]
    [InlineData("90000", 90_000L)]
    [InlineData("1m 30s", 90_000L)]
    [InlineData("10ms", null)]
    [InlineData("9000000000000000000", null)]
    public void Durations_are_milliseconds_or_texts(string text, long? expected)
    {
        _element.SetAttribute("v", text);
        Assert.Equal(expected, _element.TryGetAttrValue("v", out TimeDelta duration) ? duration.MsLong : null);
    }

    [Fact]
    public void Every_kind_of_value_comes_back()
    {
        var date = new DateTime(2024, 2, 29, 23, 59, 59);
        _element.AddAttrValue("text", "a");
        _element.AddAttrValue("int", int.MinValue);
        _element.AddAttrValue("ulong", ulong.MaxValue);
        _element.AddAttrValue("bool", true);
        _element.AddAttrValue("date", date);
        // Fractions of a millisecond are cut off, not rounded: 1.9 is stored as 1.
        _element.AddAttrValue("time", TimeDelta.FromSpan(TimeSpan.FromMilliseconds(1.9)));
        _element.AddAttrValue("language", SystemLanguage.Russian);
        // The second write replaces the first and moves the attribute to the end, as the expected
        // text shows.
        _element.AddAttrValue("text", "b");
        Assert.Equal("""<e int="-2147483648" ulong="18446744073709551615" bool="true" date="1709251199" time="1" language="Russian" text="b" />""",
            _element.OuterXml);
        Assert.Equal(("b", int.MinValue, ulong.MaxValue, true),
            (_element.GetAttrValue("text", ""), _element.GetAttrValue("int", 0), _element.GetAttrValue("ulong", 0ul), _element.GetAttrValue("bool", false)));
        Assert.Equal((date, 1, SystemLanguage.Russian),
            (_element.GetAttrValue("date", default(DateTime)), _element.GetAttrValue("time", TimeDelta.Zero).MsLong,
                _element.GetAttrValue("language", SystemLanguage.English)));
        Assert.False(_element.TryGetAttrValue("text", out SystemLanguage language));
        Assert.Equal(SystemLanguage.Unknown, language);
        // The lambda's parameter type decides how the attribute is parsed. A changed bool is
        // written as "False", although AddAttrValue writes "true" in lower case; text that is no
        // number is left alone.
        Assert.True(_element.TryChangeAttr("bool", (bool value) => !value));
        Assert.True(_element.TryChangeAttr("int", (int value) => value + 1));
        Assert.False(_element.TryChangeAttr("text", (int value) => value + 1));
        Assert.Equal(("False", "-2147483647", "b"), (_element.GetAttribute("bool"), _element.GetAttribute("int"), _element.GetAttribute("text")));
    }

    [Fact]
    public void Half_an_emoji_stops_no_save()
    {
        // The emoji takes two chars, so the first four of the name end with half of it. A lone
        // half is not valid in XML and is replaced by U+FFFD, while the whole pair in the farm's
        // name stays.
        _element.AddAttrValue("name", "Ann🍅"[..4]);
        _element.AddAttrValue("farm", "🍅");
        Assert.Equal("<e name=\"Ann\uFFFD\" farm=\"🍅\" />", _element.OuterXml);
    }

    [Fact]
    public void Defaults_are_not_written()
    {
        // Null is left out whatever the default is. The comparison is with the given default and
        // not with that of the type, which is why false is written where the default is true.
        _element.AddNonDefaultValue("a", null, "x");
        _element.AddNonDefaultValue("b", "x", "x");
        _element.AddNonDefaultValue("c", 5, 5);
        _element.AddNonDefaultValue("d", 0.5f, 0.5f);
        _element.AddNonDefaultValue("e", false, true);
        Assert.Equal("""<e e="false" />""", _element.OuterXml);
    }
}

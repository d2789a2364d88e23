/*
 * Checks the text helpers: quoting a piece of a text, cleaning text for XML, comparing two texts
 * and reading numbers. A LogWatch runs along in each test, because quoting and cleaning report bad
 * input to the console instead of throwing.
 */
namespace Tillory.Tests.Texts;

public sealed class TextHelperTests : IDisposable
{
    private readonly LogWatch _log = new();

    /// <summary>
    /// Both ends are inclusive and are cut to the text, with dots on each side where something was
    /// left out. A start equal to the length gives an empty piece, shown as [3-2]; a start beyond
    /// it, or null, gives internal_error and one logged exception.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 2, 3, "[2-3]: '...cd...'")]
    [InlineData("abc", -5, 10, "[0-2]: 'abc'")]
    [InlineData("abc", 3, 5, "[3-2]: '...'")]
    [InlineData("a\n\t\\", 0, 3, @"[0-3]: 'a\n\t\\'")]
    [InlineData("abc", 5, 6, "internal_error")]
    [InlineData(null, 0, 1, "internal_error")]
    public void A_piece_of_a_text_is_quoted(string? text, int start, int end, string expected)
    {
        Assert.Equal(expected, StringFormatter.GetSpan(text, start, end));
        Assert.Equal(expected == "internal_error" ? 1 : 0, _log.Exceptions.Count());
    }

    [Fact]
    public void What_XML_cannot_hold_is_taken_out_and_reported()
    {
        Assert.Equal("a\t\uD83D\uDE00", StringSanitizer.Sanitize("a\t\uD83D\uDE00", "note"));
        Assert.Empty(_log.Records);

        // Positions count in the text as given, not in the cleaned one: the lone tail is at 5
        // although the character at 4 was already dropped. A head without a tail is removed alone,
        // so the "y" after it stays.
        Assert.Equal("goodxy", StringSanitizer.Sanitize("good\u0001\uDE00x\uD83Dy", "note"));
        Assert.Equal(
            [
                "Invalid char with code point 1 at pos 4 found (note).",
                "Invalid char with code point DE00 at pos 5 found: missing surrogate head (note)!",
                "Invalid char with code point D83D at pos 7 found: missing surrogate tail (note)!",
            ],
            _log.Records.Select(record => record.Text));
    }

    /// <summary>
    /// An empty message means the texts are equal. With case ignored, the message still quotes both
    /// texts in their own case.
    /// </summary>
    [Theory]
    [InlineData("abc", "abd", false, "at position 2 expected char is 'c', but got 'd' (expected [0-2]: 'abc', actual [0-2]: 'abd')")]
    [InlineData("ab", "abc", false, "expected value length is 2, but actual length is 3")]
    [InlineData(null, "abc", false, "expected value is null, but actual value is not null")]
    [InlineData("ABC", "abc", true, "")]
    [InlineData("ABx", "aby", true, "at position 2 expected char is 'x', but got 'y' (expected [0-2]: 'ABx', actual [0-2]: 'aby')")]
    public void Texts_are_compared_up_to_their_first_difference(string? expected, string? actual, bool ignoreCase, string message) =>
        Assert.Equal(new StringComparator.Result(message == "", message), StringComparator.Compare(expected, actual, ignoreCase));

    /// <summary>
    /// A comma counts as a group separator and not as a decimal point, so "1,5" is 15; brackets
    /// make a number negative.
    /// </summary>
    [Theory]
    [InlineData("1,5", 15f)]
    [InlineData(" (1.5) ", -1.5f)]
    [InlineData("1e2", 100f)]
    [InlineData("x", null)]
    public void Numbers_are_read_leniently(string text, float? expected) =>
        Assert.Equal(expected, text.TrySafeParseToFloat(out float value) ? value : null);

    public void Dispose() => _log.Dispose();
}

/*
 * Holds the checksum and base 64 helpers to fixed results, including empty and damaged text.
 */
namespace Tillory.Tests.Encoding;

public sealed class EncodingTests
{
    [Theory]
    [InlineData("", 0u)]
    [InlineData("a", 2070692657u)]
    [InlineData("abc", 515302078u)]
    public void Checksums_are_those_of_files_saved_before(string text, uint checksum) => Assert.Equal(checksum, HashUtils.Crc32String(text));

    [Theory]
    [InlineData("")]
    [InlineData("<root name=\"Ünal 🍅\"/>")]
    public void A_text_comes_back_from_base_64(string text) =>
        Assert.Equal((true, text),
            (EncodingUtils.TryToDecodeStringFromBase64(EncodingUtils.StringToBase64(text)) is var result && result.Success, result.Value));

    /// <summary>
    /// The answer is the index of the first bad character, or -1 if there is none: the blank in the
    /// seventh row is at 12. Empty text gives 0, although decoding it succeeds in the test above.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("=", 0)]
    [InlineData("==", 0)]
    [InlineData("QQ==", -1)]
    [InlineData("QUJD", -1)]
    [InlineData("QQ===", 2)]
    [InlineData("QUJDQUJDQUJD QUJD", 12)]
    [InlineData("<root/>", 0)]
    public void Damage_in_base_64_is_found(string text, int index) => Assert.Equal(index, EncodingUtils.GetInvalidBase64CharIndex(text));
}

/*
 * Checks how a VersionInfo is read from text, packed into one number and compared, including
 * comparison with null.
 */
namespace Tillory.Tests.Project;

public sealed class VersionInfoTests
{
    /// <summary>
    /// Three numeric parts are required and a missing one gives null. The fourth is optional: if it
    /// is absent, unreadable or followed by a fifth, it becomes 0.
    /// </summary>
    [Theory]
    [InlineData("0.35.0.17", "0.35.0.17")]
    [InlineData("1.2.3", "1.2.3.0")]
    [InlineData("1.2.3.x", "1.2.3.0")]
    [InlineData("1.2.3.4.5", "1.2.3.0")]
    [InlineData("1.2", null)]
    [InlineData("1..3", null)]
    [InlineData("1.2.x", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Versions_are_read_from_texts(string? text, string? expected) =>
        Assert.Equal(expected, VersionInfo.FromString(text)?.ClientVerString);

    [Fact]
    public void A_version_fits_into_one_number_that_keeps_the_order()
    {
        var version = new VersionInfo(0, 35, 0, 17);

        Assert.Equal(35_000_017, version.ClientUniqueVer);
        Assert.Equal(version, VersionInfo.FromUniqueVersion(35_000_017));
        Assert.Equal("0.35.0", version.ClientShortVerString);
        Assert.Equal(102_000_000, new VersionInfo(1, 2, 3, 4).ToUniqueVersion(true, true, false, false));
        Assert.True(version < new VersionInfo(0, 35, 1, 0));
        Assert.True(version > new VersionInfo(0, 34, 999, 999));
    }

    [Fact]
    public void No_version_is_equal_to_itself_alone_and_stands_in_no_order()
    {
        var version = new VersionInfo(1, 2, 3, 4);
        VersionInfo? none = null;

        Assert.True(none == null && version != none && version != new VersionInfo(1, 2, 3, 5));
        // With null on either side both comparisons are false, so "not less" does not mean
        // "greater or equal" here.
        Assert.False(version < none || version > none || none < version || none > version);
    }
}

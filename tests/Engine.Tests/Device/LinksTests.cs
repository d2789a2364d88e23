namespace Tillory.Engine.Tests.Device;

public sealed class LinksTests
{
    [Theory]
    [InlineData("https://example.org/survey?id=1", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("example.org", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("C:\\Windows\\notepad.exe", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("game://run/1", false)]
    [InlineData("mailto:help@example.org", false)]
    [InlineData("", false)]
    public void Only_web_pages_are_opened(string address, bool expected)
    {
        var opened = new List<Uri>();
        Links.Opener = opened.Add;
        Assert.Equal(expected, Links.OpenPage(address));
        Assert.Equal(expected ? 1 : 0, opened.Count);

        Assert.True(Links.OpenMail("help@example.org", "Level 3 & 4"));
        Assert.Equal("mailto:help@example.org?subject=Level%203%20%26%204", opened[^1].AbsoluteUri);
        Links.Opener = null;
    }
}

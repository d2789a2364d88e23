namespace Tillory.Engine.Tests.Drawing;

public class PixelsTests
{
    private static readonly byte[] Dots = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 9, 9, 9, 0];

    [Fact]
    public void APictureSurvivesItsFileAndItsAtlas()
    {
        Pixels read = Pixels.Decode(new Pixels(2, 2, Dots).ToPng())!;
        Assert.Equal((2, 2), (read.Width, read.Height));
        Assert.Equal(Dots, read.Bytes);

        Pixels shown = Pixels.Of(read.ToSprite())!;
        Assert.Equal(Dots[..12], shown.Bytes[..12]);
        Assert.False(shown.IsPlain);
        Pixels photo = Pixels.Decode(new Pixels(2, 2, [.. Enumerable.Repeat((byte)255, 16)]).ToJpeg(70))!;
        Assert.True(photo.IsPlain);
    }

    [Theory]
    [InlineData("no picture at all")]
    [InlineData("\u0089PNG\r\n and then nothing")]
    [InlineData("")]
    public void WhatIsNoPictureIsRefused(string text) => Assert.Null(Pixels.Decode([.. text.Select(letter => (byte)letter)]));
}

namespace Tillory.Engine.Tests.Drawing;

public class PixelsTests
{
    private static readonly byte[] Dots = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 9, 9, 9, 0];

    [Fact]
    public void A_picture_survives_its_file_and_its_atlas()
    {
        Pixels read = Pixels.Decode(new Pixels(2, 2, Dots).ToPng())!;
        Assert.Equal((2, 2), (read.Width, read.Height));
        Assert.Equal(Dots, read.Bytes);

        Pixels shown = Pixels.Of(Pixels.ToSprite(read.ToPng())!)!;
        Assert.Equal(Dots[..12], shown.Bytes[..12]);
        Assert.False(shown.IsPlain);
        Pixels photo = Pixels.Decode(new Pixels(2, 2, [.. Enumerable.Repeat((byte)255, 16)]).ToJpeg(70))!;
        Assert.True(photo.IsPlain);
    }

    [Theory]
    [InlineData("no picture at all")]
    [InlineData("\u0089PNG\r\n and then nothing")]
    [InlineData("")]
    public void What_is_no_picture_is_refused(string text) => Assert.Null(Pixels.Decode([.. text.Select(letter => (byte)letter)]));

    [Fact]
    public async Task No_damaged_photo_is_read_for_ever()
    {
        byte[] photo = new Pixels(2, 2, Dots).ToJpeg(70);
        IEnumerable<byte[]> cut = photo.Select((_, length) => photo[..length]);
        IEnumerable<byte[]> changed = photo.Select((_, index) => (byte[])[.. photo[..index], 255, .. photo[(index + 1)..]]);
        await Task.Run(() => cut.Concat(changed).Count(static file => Pixels.Decode(file) == null)).WaitAsync(TimeSpan.FromMinutes(2));
    }
}

using System.IO.Compression;
using Tillory.Engine.Tests.Films;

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

    /// <summary>Some kilobytes would make the game hold gigabytes.</summary>
    /// <param name="side">What the picture says of itself.</param>
    /// <param name="pixels">The bytes that its pixels unpack to.</param>
    /// <param name="length">What its last piece says of itself.</param>
    [Theory]
    [InlineData(20, 20 * (20 * 4 + 1), 0, true)]
    [InlineData(20, 30_000_000, 0, false)]
    [InlineData(5000, 5000 * (5000 * 4 + 1), 0, false)]
    [InlineData(20, 20 * (20 * 4 + 1), 30_000_000, false)]
    public void A_picture_holds_no_more_than_it_shows(int side, int pixels, int length, bool isRead)
    {
        var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true)) stream.Write(new byte[pixels]);
        byte[] head = [.. BigEndian(side), .. BigEndian(side), 8, 6, 0, 0, 0];
        byte[] file =
        [
            0x89, .. "PNG\r\n\u001A\n"u8, .. BigEndian(head.Length), .. "IHDR"u8, .. head, 0, 0, 0, 0,
            .. BigEndian((int)packed.Length), .. "IDAT"u8, .. packed.ToArray(), 0, 0, 0, 0, .. BigEndian(length), .. length > 0 ? "IDAT"u8 : "IEND"u8, 0, 0, 0, 0,
        ];
        Assert.InRange(Allocated.By(() => Assert.Equal(isRead, Pixels.Decode(file) != null)), 0, 1 << 20);

        static byte[] BigEndian(int number) => [.. BitConverter.GetBytes(number).Reverse()];
    }

    /// <summary>A few kilobytes would keep the decoder busy for minutes.</summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(60, false)]
    public void A_photo_comes_into_view_in_so_many_steps(int steps, bool isRead) =>
        Assert.Equal(isRead, Pixels.Decode(TestFilm.Repeat(new Pixels(2, 2, Dots).ToJpeg(70), steps)) != null);

    [Fact]
    public async Task No_damaged_photo_is_read_for_ever()
    {
        byte[] photo = new Pixels(2, 2, Dots).ToJpeg(70);
        IEnumerable<byte[]> cut = photo.Select((_, length) => photo[..length]);
        IEnumerable<byte[]> changed = photo.Select((_, index) => (byte[])[.. photo[..index], 255, .. photo[(index + 1)..]]);
        await Task.Run(() => cut.Concat(changed).Count(static file => Pixels.Decode(file) == null)).WaitAsync(TimeSpan.FromMinutes(2));
    }
}

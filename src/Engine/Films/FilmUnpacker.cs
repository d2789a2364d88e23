/*
 * Unpacks stored JPEG pictures into a caller's array, four bytes per pixel, through one kept
 * decoder, so calls must not overlap. Unpack has HasSize compare the size claimed in the headers
 * and refuses too many scans before the decoder runs; the result is then checked, copied and
 * freed. Damage surfaces as InvalidDataException.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using StbImageSharp;

namespace Tillory.Engine;

/// <summary>Turns the stored pictures of one film into pixels, without a new array for each.</summary>
internal sealed unsafe class FilmUnpacker(int width, int height)
{
    private const byte Mark = 0xFF, FirstMark = 0xD8, Plain = 0xC0, PlainToo = 0xC1, Contents = 0xDA;

    private readonly StbImage.stbi__jpeg _decoder = new();

    /// <exception cref="InvalidDataException">The picture is damaged, or another film's.</exception>
    public void Unpack(byte[] file, int length, byte[] pixels)
    {
        if (!HasSize(file.AsSpan(0, length))) throw new InvalidDataException("A picture has another size than the film, or is damaged.");
        if (Pixels.HasTooManyScans(file.AsSpan(0, length))) throw new InvalidDataException("A picture takes too long.");
        _decoder.s = new StbImage.stbi__context(new EndingStream(file, length));
        byte* unpacked = null;
        try
        {
            StbImage.stbi__setup_jpeg(_decoder);
            int seenWidth, seenHeight, colors;
            unpacked = StbImage.load_jpeg_image(_decoder, &seenWidth, &seenHeight, &colors, 4);
            if (unpacked == null || seenWidth != width || seenHeight != height) throw new InvalidDataException("A picture is damaged.");
            // The array may be longer than the picture, as a rented one is: 640 by 360 fills its
            // first 921600 bytes.
            new Span<byte>(unpacked, width * height * 4).CopyTo(pixels);
        }
        catch (Exception error) when (error is not (OutOfMemoryException or InvalidDataException))
        {
            throw new InvalidDataException("A picture is damaged.", error);
        }
        finally
        {
            StbImage.stbi__cleanup_jpeg(_decoder);
            // The decoder's result is unmanaged memory, so it is freed after a failure too;
            // freeing null does nothing.
            Marshal.FreeHGlobal((nint)unpacked);
        }
    }

    /// <summary>Looks before anything is unpacked: a picture that claims to be larger would cost as much as if it were.</summary>
    private bool HasSize(ReadOnlySpan<byte> file)
    {
        if (file is not [Mark, FirstMark, ..]) return false;
        for (file = file[2..]; file is [Mark, var kind, _, _, ..]; file = file[2..])
        {
            int length = BinaryPrimitives.ReadUInt16BigEndian(file[2..]);
            if (kind is Plain or PlainToo)
                return file.Length > 9 && BinaryPrimitives.ReadUInt16BigEndian(file[5..]) == height && BinaryPrimitives.ReadUInt16BigEndian(file[7..]) == width;
            if (kind == Contents || file.Length < length + 2) return false;
            // The length counts its own two bytes but not the marker's: a segment with length 16
            // takes 18, 16 skipped here and 2 by the loop.
            file = file[length..];
        }
        return false;
    }
}

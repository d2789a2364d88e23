using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Tillory.Engine;

/// <summary>
/// The form in which films come from servers: AVI with pictures as JPEG and sound as 16-bit samples, which every film tool writes.
/// Nothing that the file says of itself is believed: what does not fit into it, or is more than any film of the game needs, is refused.
/// </summary>
internal sealed class FilmFile : IDisposable
{
    private const int HeadLength = 8;
    private const int LongestSide = 1920, MostPixels = 1920 * 1080, MostPicturesASecond = 60, MostSeconds = 120;

    /// <summary>Bytes that a stored picture may need besides its pixels.</summary>
    private const int MostHead = 0x10000;

    /// <summary>Of the longest film with room to spare. A file of nothing but tiny ones would be read for minutes.</summary>
    private const int MostChunks = 50_000;

    private readonly SafeFileHandle _file;
    private readonly List<(long At, int Length)> _pictures = [], _sounds = [];
    private int _chunks, _streams, _pictureStream = -1, _soundStream = -1;

    private FilmFile(SafeFileHandle file)
    {
        _file = file;
        long length = RandomAccess.GetLength(file);
        if (!IsList(HeadLength, length - HeadLength, "AVI ")) throw new InvalidDataException("Only films in the form AVI can be shown.");
        Walk(0, length, ReadTop);
        if (_pictures.Count == 0) throw new InvalidDataException("The film has no pictures.");
        if (Length > MostSeconds) throw new InvalidDataException($"The film lasts {Length} seconds; {MostSeconds} are the most.");
        long samples = _sounds.Sum(static part => (long)part.Length) / (2 * Math.Max(1, Sound.Channels));
        Sound = Sound with { Samples = (int)Math.Min(samples, Length * Sound.Rate) };
    }

    private delegate void Reader(uint name, long from, int length);

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Pictures a second.</summary>
    public float Rate { get; private set; }

    /// <summary>Without samples when it is a silent film.</summary>
    public SoundShape Sound { get; private set; }

    public int Pictures => _pictures.Count;

    /// <summary>In seconds.</summary>
    public float Length => _pictures.Count / Rate;

    /// <exception cref="IOException">There is no such file, or it cannot be read.</exception>
    /// <exception cref="InvalidDataException">It is no film, of another kind, or damaged.</exception>
    public static FilmFile Open(string path)
    {
        SafeFileHandle file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            return new FilmFile(file);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    /// <summary>Reads a picture as it is stored, into an array that grows when it must.</summary>
    public int ReadPicture(int number, ref byte[] bytes)
    {
        (long at, int length) = _pictures[number];
        if (bytes.Length < length) bytes = new byte[length * 3 / 2];
        Read(at, bytes.AsSpan(0, length));
        return length;
    }

    public short[] ReadSound()
    {
        short[] samples = new short[Sound.Samples * Sound.Channels];
        Span<byte> rest = MemoryMarshal.AsBytes(samples.AsSpan());
        foreach ((long at, int length) in _sounds)
        {
            int count = Math.Min(length, rest.Length);
            Read(at, rest[..count]);
            rest = rest[count..];
        }
        return samples;
    }

    public void Dispose() => _file.Dispose();

    /// <summary>Reads one chunk after the other. Each begins with its name and its length, and they end at even places.</summary>
    private void Walk(long from, long to, Reader read)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        while (from + HeadLength <= to)
        {
            Read(from, head);
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            from += HeadLength;
            if (++_chunks > MostChunks) throw new InvalidDataException("The film consists of too many pieces.");
            if (length > to - from || length > int.MaxValue) throw new InvalidDataException("The film is cut off or damaged.");
            read(BinaryPrimitives.ReadUInt32BigEndian(head), from, (int)length);
            from += length + (length & 1);
        }
    }

    // Long films have several parts, only the first of which tells about them.
    private void ReadTop(uint name, long from, int length)
    {
        if (name == Name("RIFF")) Walk(from + 4, from + length, ReadPart);
    }

    private void ReadPart(uint name, long from, int length)
    {
        if (name != Name("LIST")) return;
        if (IsList(from, length, "hdrl")) Walk(from + 4, from + length, ReadStream);
        if (!IsList(from, length, "movi")) return;
        if (Rate == 0) throw new InvalidDataException("The film does not say what it shows.");
        Walk(from + 4, from + length, ReadContents);
    }

    private void ReadStream(uint name, long from, int length)
    {
        if (name != Name("LIST") || !IsList(from, length, "strl")) return;
        uint kind = 0;
        float rate = 0;
        int number = _streams++;
        Walk(from + 4, from + length, (part, at, size) =>
        {
            Span<byte> head = stackalloc byte[28];
            if (size < 16 || part != Name("strh") && part != Name("strf")) return;
            Read(at, head = head[..Math.Min(head.Length, size)]);
            if (part == Name("strh") && head.Length == 28)
            {
                kind = BinaryPrimitives.ReadUInt32BigEndian(head);
                rate = (float)BinaryPrimitives.ReadUInt32LittleEndian(head[24..]) / BinaryPrimitives.ReadUInt32LittleEndian(head[20..]);
            }
            else if (kind == Name("vids") && _pictureStream < 0)
            {
                TakePictures(head, rate);
                _pictureStream = number;
            }
            else if (kind == Name("auds") && _soundStream < 0)
            {
                TakeSound(head);
                _soundStream = number;
            }
        });
    }

    private void TakePictures(ReadOnlySpan<byte> format, float rate)
    {
        if (format.Length < 20 || BinaryPrimitives.ReadUInt32BigEndian(format[16..]) != Name("MJPG"))
            throw new InvalidDataException("Only films with Motion JPEG pictures can be shown.");
        (Width, Height) = (BinaryPrimitives.ReadInt32LittleEndian(format[4..]), BinaryPrimitives.ReadInt32LittleEndian(format[8..]));
        if (Width is < 1 or > LongestSide || Height is < 1 or > LongestSide || Width * Height > MostPixels)
            throw new InvalidDataException($"The film says that it is {Width} x {Height}; 1920 x 1080 is the most.");
        if (rate is not (>= 1 and <= MostPicturesASecond))
            throw new InvalidDataException($"The film has {rate} pictures a second; {MostPicturesASecond} are the most.");
        Rate = rate;
    }

    private void TakeSound(ReadOnlySpan<byte> format)
    {
        int kind = BinaryPrimitives.ReadInt16LittleEndian(format), channels = BinaryPrimitives.ReadInt16LittleEndian(format[2..]);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]), bits = BinaryPrimitives.ReadInt16LittleEndian(format[14..]);
        if (kind != 1 || bits != 16 || channels is not (1 or 2) || rate is not (>= 8000 and <= 48000))
            throw new InvalidDataException("Only films whose sound is 16-bit PCM for one or two ears can be shown.");
        Sound = new SoundShape(rate, channels, 0, 0);
    }

    private void ReadContents(uint name, long from, int length)
    {
        // Some writers put what belongs together into lists.
        if (name == Name("LIST") && length > 4) Walk(from + 4, from + length, ReadStored);
        else ReadStored(name, from, length);
    }

    private void ReadStored(uint name, long from, int length)
    {
        int stream = (int)((name >> 24) - '0') * 10 + (int)((name >> 16 & 255) - '0');
        uint kind = name & 0xFFFF;
        if (stream == _pictureStream && (kind == Kind("dc") || kind == Kind("db"))) AddPicture(from, length);
        else if (stream == _soundStream && kind == Kind("wb")) _sounds.Add((from, length));
    }

    // One without contents looks as the one before.
    private void AddPicture(long from, int length)
    {
        if (length == 0 && _pictures.Count == 0) throw new InvalidDataException("The film begins with an empty picture.");
        if (length > Width * Height * 4 + MostHead) throw new InvalidDataException("A picture takes more room than its pixels.");
        _pictures.Add(length == 0 ? _pictures[^1] : (from, length));
    }

    private bool IsList(long from, long length, string kind)
    {
        Span<byte> name = stackalloc byte[4];
        if (length < 4) return false;
        Read(from, name);
        return BinaryPrimitives.ReadUInt32BigEndian(name) == Name(kind);
    }

    private void Read(long from, Span<byte> bytes)
    {
        while (bytes.Length > 0)
        {
            int count = RandomAccess.Read(_file, bytes, from);
            if (count == 0) throw new InvalidDataException("The film is cut off.");
            from += count;
            bytes = bytes[count..];
        }
    }

    private static uint Name(string letters) => (uint)(letters[0] << 24 | letters[1] << 16 | letters[2] << 8 | letters[3]);

    private static uint Kind(string letters) => (uint)(letters[0] << 8 | letters[1]);
}

using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Tillory.Engine;

public sealed record BundleEntry(AssetKind Kind, string Name, long Offset, int Length);

/// <summary>
/// The file form of a bundle: mark, hash of all that follows it, length of the head, the head (name, dependencies, table of assets), contents.
/// Written by the content builder, read by <see cref="Bundle"/>. All reading may happen on any thread.
/// </summary>
public sealed class BundleFile : IBundleContents
{
    private const int HashLength = 16;
    private const int HeadStart = 4 + HashLength + 4;
    private const uint Mark = 0x314C4954; // "TIL1"

    private readonly SafeFileHandle _file;
    private readonly long _contents;

    private BundleFile(SafeFileHandle file)
    {
        _file = file;
        byte[] start = Read(0, (int)Math.Min(HeadStart, RandomAccess.GetLength(file)));
        if (start.Length < HeadStart || BitConverter.ToUInt32(start) != Mark) throw new InvalidDataException("This is no bundle file.");
        Hash = Convert.ToHexStringLower(start.AsSpan(4, HashLength));
        int headLength = BinaryPrimitives.ReadInt32LittleEndian(start.AsSpan(4 + HashLength));
        if (headLength < 0 || headLength > RandomAccess.GetLength(file) - HeadStart) throw new InvalidDataException("The bundle file is cut off.");
        _contents = HeadStart + headLength;

        using var head = new BinaryReader(new MemoryStream(Read(HeadStart, headLength)), Encoding.UTF8);
        Name = head.ReadString();
        var dependencies = new List<string>();
        for (int count = head.ReadInt32(); count > 0; count--) dependencies.Add(head.ReadString());
        Dependencies = dependencies;
        var entries = new List<BundleEntry>();
        for (int count = head.ReadInt32(); count > 0; count--)
        {
            var entry = new BundleEntry((AssetKind)head.ReadByte(), head.ReadString(), head.ReadInt64(), head.ReadInt32());
            if (entry.Offset < 0 || entry.Length < 0 || entry.Offset > RandomAccess.GetLength(file) - _contents - entry.Length)
                throw new InvalidDataException($"The bundle file does not hold all of {entry.Name}.");
            entries.Add(entry);
        }
        Entries = entries;
    }

    /// <summary>32 hex digits that change with the contents.</summary>
    public string Hash { get; }
    public string Name { get; }

    /// <summary>The bundles whose assets this one uses directly.</summary>
    public IReadOnlyList<string> Dependencies { get; }
    public IReadOnlyList<BundleEntry> Entries { get; }

    /// <exception cref="IOException">There is no such file, or it cannot be read.</exception>
    /// <exception cref="InvalidDataException">The file is no bundle or is damaged.</exception>
    public static BundleFile Open(string path)
    {
        SafeFileHandle file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            return new BundleFile(file);
        }
        catch (Exception error)
        {
            file.Dispose();
            if (error is EndOfStreamException or FormatException) throw new InvalidDataException("The bundle file is damaged.", error);
            throw;
        }
    }

    /// <summary>True when the contents still have the hash that the file carries.</summary>
    /// <param name="hash">What that hash must be, when somebody else has told it.</param>
    public static bool IsIntact(string path, string? hash = null)
    {
        using FileStream stream = File.OpenRead(path);
        Span<byte> head = stackalloc byte[4 + HashLength];
        if (stream.ReadAtLeast(head, head.Length, false) < head.Length || BitConverter.ToUInt32(head) != Mark) return false;
        if (hash != null && Convert.ToHexStringLower(head[4..]) != hash) return false;
        return SHA256.HashData(stream).AsSpan(0, HashLength).SequenceEqual(head[4..]);
    }

    public byte[] Read(BundleEntry entry) => Read(_contents + entry.Offset, entry.Length);

    public Stream Open(BundleEntry entry) => new FilePart(_file, _contents + entry.Offset, entry.Length);

    /// <summary>Only the first bytes of an asset, for kinds that tell about themselves at their start.</summary>
    public byte[] ReadStart(BundleEntry entry, int length) => Read(_contents + entry.Offset, Math.Min(length, entry.Length));

    public void Dispose() => _file.Dispose();

    private byte[] Read(long from, int length)
    {
        byte[] bytes = new byte[length];
        for (int done = 0; done < length;)
        {
            int count = RandomAccess.Read(_file, bytes.AsSpan(done), from + done);
            if (count == 0) throw new EndOfStreamException();
            done += count;
        }
        return bytes;
    }

    /// <summary>Writes a bundle and answers its hash. The same contents always give the same file.</summary>
    public static string Write(string path, string name, IReadOnlyCollection<string> dependencies,
        IReadOnlyCollection<(AssetKind Kind, string Name, byte[] Contents)> assets)
    {
        byte[] head = Head(name, dependencies, assets);
        using FileStream stream = File.Create(path);
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Mark);
        writer.Write(new byte[HashLength]);
        writer.Write(head.Length);
        writer.Write(head);
        foreach ((_, _, byte[] contents) in assets) writer.Write(contents);
        writer.Flush();

        stream.Position = 4 + HashLength;
        byte[] hash = SHA256.HashData(stream)[..HashLength];
        stream.Position = 4;
        stream.Write(hash);
        return Convert.ToHexStringLower(hash);
    }

    private static byte[] Head(string name, IReadOnlyCollection<string> dependencies,
        IReadOnlyCollection<(AssetKind Kind, string Name, byte[] Contents)> assets)
    {
        var head = new MemoryStream();
        using var writer = new BinaryWriter(head, Encoding.UTF8);
        writer.Write(name);
        writer.Write(dependencies.Count);
        foreach (string dependency in dependencies) writer.Write(dependency);
        writer.Write(assets.Count);
        long offset = 0;
        foreach ((AssetKind kind, string asset, byte[] contents) in assets)
        {
            writer.Write((byte)kind);
            writer.Write(asset);
            writer.Write(offset);
            writer.Write(contents.Length);
            offset += contents.Length;
        }
        writer.Flush();
        return head.ToArray();
    }
}

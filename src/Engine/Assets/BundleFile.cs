using System.Security.Cryptography;
using System.Text;

namespace Tillory.Engine;

public sealed record BundleEntry(AssetKind Kind, string Name, long Offset, int Length);

/// <summary>
/// The file form of a bundle: mark, hash of all that follows it, name, dependencies, table of assets, contents.
/// Written by the content builder, read by <see cref="Bundle"/>.
/// </summary>
public sealed class BundleFile : IDisposable
{
    public const int HashLength = 16;
    private const uint Mark = 0x314C4954; // "TIL1"

    private readonly Stream _stream;
    private readonly long _contents;

    private BundleFile(Stream stream)
    {
        _stream = stream;
        var reader = new BinaryReader(stream, Encoding.UTF8, true);
        if (stream.Length < 4 + HashLength || reader.ReadUInt32() != Mark) throw new InvalidDataException("This is no bundle file.");
        Hash = Convert.ToHexStringLower(reader.ReadBytes(HashLength));
        Name = reader.ReadString();
        Dependencies = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString())];
        var entries = new BundleEntry[reader.ReadInt32()];
        for (int i = 0; i < entries.Length; i++)
            entries[i] = new BundleEntry((AssetKind)reader.ReadByte(), reader.ReadString(), reader.ReadInt64(), reader.ReadInt32());
        Entries = entries;
        _contents = stream.Position;
    }

    public string Hash { get; }
    public string Name { get; }
    public IReadOnlyList<string> Dependencies { get; }
    public IReadOnlyList<BundleEntry> Entries { get; }

    public static BundleFile Open(string path)
    {
        FileStream stream = File.OpenRead(path);
        try
        {
            return new BundleFile(stream);
        }
        catch
        {
            stream.Dispose();
            throw;
        }
    }

    /// <summary>True when the contents still have the hash that the file carries.</summary>
    public static bool IsIntact(string path)
    {
        using FileStream stream = File.OpenRead(path);
        Span<byte> head = stackalloc byte[4 + HashLength];
        if (stream.ReadAtLeast(head, head.Length, false) < head.Length || BitConverter.ToUInt32(head) != Mark) return false;
        return SHA256.HashData(stream).AsSpan(0, HashLength).SequenceEqual(head[4..]);
    }

    /// <summary>May be called from any thread.</summary>
    public byte[] Read(BundleEntry entry)
    {
        byte[] bytes = new byte[entry.Length];
        lock (_stream)
        {
            _stream.Position = _contents + entry.Offset;
            _stream.ReadExactly(bytes);
        }
        return bytes;
    }

    public void Dispose() => _stream.Dispose();

    /// <summary>Writes a bundle and answers its hash. The same contents always give the same file.</summary>
    public static string Write(string path, string name, IReadOnlyCollection<string> dependencies, IReadOnlyCollection<(AssetKind Kind, string Name, byte[] Contents)> assets)
    {
        using FileStream stream = File.Create(path);
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Mark);
        writer.Write(new byte[HashLength]);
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
        foreach ((_, _, byte[] contents) in assets) writer.Write(contents);
        writer.Flush();
        stream.Position = 4 + HashLength;
        byte[] hash = SHA256.HashData(stream)[..HashLength];
        stream.Position = 4;
        stream.Write(hash);
        return Convert.ToHexStringLower(hash);
    }
}

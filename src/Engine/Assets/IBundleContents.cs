namespace Tillory.Engine;

/// <summary>What a bundle is made from: a <see cref="BundleFile"/>, or the content builder before it has written one.</summary>
public interface IBundleContents : IDisposable
{
    string Name { get; }
    string Hash { get; }

    /// <summary>The bundles whose assets this one uses directly.</summary>
    IReadOnlyList<string> Dependencies { get; }
    IReadOnlyList<BundleEntry> Entries { get; }

    byte[] Read(BundleEntry entry);

    /// <summary>The same for large assets, which then need not be in memory as a whole.</summary>
    Stream Open(BundleEntry entry) => new MemoryStream(Read(entry));

    /// <summary>Only the first bytes of an asset, for kinds that tell about themselves at their start.</summary>
    byte[] ReadStart(BundleEntry entry, int length);
}

namespace QN.Bundles;

/// <summary>Somebody waits for tags that are not all on this device yet.</summary>
public readonly record struct Loading_Started<TBundleTag>
{
    public Loading_Started(IEnumerable<TBundleTag> tags) => Tags = [.. tags];

    public Loading_Started(TBundleTag tag) => Tags = [tag];

    public IReadOnlyList<TBundleTag> Tags { get; }
}

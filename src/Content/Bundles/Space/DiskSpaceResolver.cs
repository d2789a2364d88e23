namespace QN.Bundles.AssetBundles;

/// <summary>Decides whether a download may start.</summary>
/// <param name="getAvailableSpace">The free bytes of the disk that holds the downloaded bundles; asked each time.</param>
/// <param name="threshold">The bytes that must stay free.</param>
public sealed class DiskSpaceResolver(Func<ulong> getAvailableSpace, ulong threshold)
{
    public CheckDiskSpaceResult GetResult(ulong neededBytes) => new(neededBytes, getAvailableSpace(), threshold);

    /// <summary>For what needs no download.</summary>
    public static CheckDiskSpaceResult GetAlwaysEnough() => new(0, ulong.MaxValue, 0);
}

namespace QN.Bundles.AssetBundles;

/// <summary>Decides whether a download may start.</summary>
/// <param name="getAvailableSpace">The free bytes of the disk that holds the downloaded bundles; asked each time.</param>
/// <param name="threshold">The bytes that must stay free.</param>
public sealed class DiskSpaceResolver(Func<ulong> getAvailableSpace, ulong threshold)
{
    /// <summary>What is on this device already opens on a full disk, too.</summary>
    public CheckDiskSpaceResult GetResult(ulong neededBytes) =>
        neededBytes == 0 ? GetAlwaysEnough() : new CheckDiskSpaceResult(neededBytes, getAvailableSpace(), threshold);

    public static CheckDiskSpaceResult GetAlwaysEnough() => new(0, ulong.MaxValue, 0);
}

namespace QN.Bundles;

/// <summary>Whether a download fits on the disk, in bytes.</summary>
/// <param name="ThresholdBytes">What must stay free for saves and everything else.</param>
public readonly record struct CheckDiskSpaceResult(ulong NeededBytes, ulong AvailableBytes, ulong ThresholdBytes)
{
    // Written so that no size, however large, can overflow into a small one.
    public bool IsEnough => AvailableBytes > ThresholdBytes && NeededBytes < AvailableBytes - ThresholdBytes;

    public override string ToString() =>
        $"IsEnough: {IsEnough}, Needed: {FileUtils.FormatSize(NeededBytes, 2)}, "
        + $"Available: {FileUtils.FormatSize(AvailableBytes, 2)}, Threshold: {FileUtils.FormatSize(ThresholdBytes, 2)}";
}

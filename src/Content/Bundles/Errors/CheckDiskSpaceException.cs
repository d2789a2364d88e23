namespace QN.Bundles.Exceptions;

public sealed class CheckDiskSpaceException(CheckDiskSpaceResult result) : WrapperException($"Not enough disk space: {result}")
{
    public CheckDiskSpaceResult Result { get; } = result;
}

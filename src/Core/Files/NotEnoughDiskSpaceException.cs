namespace QN.Utils.Exceptions;

/// <summary><paramref name="requiredSize"/> is 0 when nobody knows how much the write needed.</summary>
public sealed class NotEnoughDiskSpaceException(string path, long requiredSize, Exception inner)
    : WriteFileException($"Not enough space to save file ({FileUtils.FormatSize(requiredSize, 2)} is required). Disk full.", path, inner)
{
    public long RequiredSize { get; } = requiredSize;
}

using System.Diagnostics.CodeAnalysis;

namespace QN.Utils;

/// <summary>Turns the failure of a write into an error that names the file and knows a full disk, and remembers it for whoever asks later.</summary>
public static class IOExceptionFilter
{
    /// <summary>The error code of a full disk.</summary>
    public const int ExpectedHResult = unchecked((int)0x80070027);

    private static readonly List<WriteFileException> Recorded = [];

    /// <summary>As the form with a size; the write needed the bytes of <paramref name="contents"/>.</summary>
    [return: NotNullIfNotNull(nameof(exception))]
    public static Exception? Handle(string path, string? contents, Exception? exception) =>
        Handle(path, EncodingUtils.StringToBytes(contents ?? "").LongLength, exception);

    /// <summary>Any error that does not come from the file system is answered unchanged.</summary>
    [return: NotNullIfNotNull(nameof(exception))]
    public static Exception? Handle(string path, long requiredSize, Exception? exception) =>
        exception is IOException ioError ? HandleException(path, requiredSize, ioError) : exception;

    public static WriteFileException HandleException(string path, long requiredSize, IOException ioError) =>
        IsDiskFullException(ioError) ? AsNotEnoughDiskSpace(path, requiredSize, ioError) : AsCommon(path, ioError);

    public static bool IsDiskFullException(IOException ioError) =>
        ioError.Message.Contains("Disk full", StringComparison.Ordinal) || ioError.HResult == ExpectedHResult || IsSystemDiskFull(ioError.HResult);

    public static NotEnoughDiskSpaceException AsNotEnoughDiskSpace(string path, long requiredSize, IOException ioError) =>
        Record(new NotEnoughDiskSpaceException(path, requiredSize, ioError));

    public static WriteFileException AsCommon(string path, IOException ioError) => Record(new WriteFileException(ioError.Message, path, ioError));

    /// <summary>The oldest remembered error that fits, or null.</summary>
    public static WriteFileException? FilterFirst(Func<WriteFileException, bool>? condition)
    {
        if (condition == null) return null;
        lock (Recorded) return Recorded.FirstOrDefault(condition);
    }

    public static void Clear()
    {
        lock (Recorded) Recorded.Clear();
    }

    // What the systems themselves say: Windows "disk full" and "disk quota exceeded", elsewhere the bare numbers ENOSPC and EDQUOT.
    private static bool IsSystemDiskFull(int code) =>
        OperatingSystem.IsWindows() ? code is unchecked((int)0x80070070) or unchecked((int)0x8007050F)
        : OperatingSystem.IsMacOS() ? code is 28 or 69
        : code is 28 or 122;

    private static T Record<T>(T error) where T : WriteFileException
    {
        lock (Recorded) Recorded.Add(error);
        return error;
    }
}

namespace QN.Utils;

/// <summary>
/// Writes files so that neither a crash, a power cut nor a full disk can take the last good copy:
/// the new content is complete and on disk under ".tmp" before it takes the file's place, and the old content may stay as ".bac".
/// </summary>
public static class FileUtils
{
    public const string TemporarySuffix = ".tmp";
    public const string BackupSuffix = ".bac";

    public static void WriteAllText(string dstPath, string contents, bool withBackup) =>
        Replace(dstPath, withBackup, tmpPath => WriteTemporary(tmpPath, contents));

    public static void Copy(string srcPath, string dstPath, bool withBackup) =>
        Replace(dstPath, withBackup, tmpPath => File.Copy(srcPath, tmpPath, overwrite: true));

    /// <summary>Puts a finished temporary file in the place of <paramref name="dstPath"/>. A first save makes no backup.</summary>
    public static void ReplaceOrMove(string dstPath, string tmpPath, bool withBackup)
    {
        DiskFlush.File(tmpPath);
        Place(dstPath, tmpPath, withBackup);
        DiskFlush.FolderOf(dstPath);
    }

    /// <summary>Whether a file holds just this text. Much is saved that has not changed, and a write costs more than a look.</summary>
    public static bool Has(string path, string contents) => File.Exists(path) && File.ReadAllText(path) == contents;

    /// <summary>Deletes a file together with its ".tmp" and ".bac".</summary>
    public static void DeleteAllFiles(string path)
    {
        DeleteIfExists(path);
        DeleteIfExists(path + TemporarySuffix);
        DeleteIfExists(path + BackupSuffix);
    }

    public static void DeleteIfExists(string path)
    {
        if (File.Exists(path)) File.Delete(path);
    }

    public static double ConvertToMb(ulong sizeInBytes, int digits) => Math.Round(sizeInBytes / 1024.0 / 1024.0, digits);

    public static double ConvertToMb(long sizeInBytes, int digits) => Math.Round(sizeInBytes / 1024.0 / 1024.0, digits);

    /// <summary>Whole mebibytes, rounded down.</summary>
    public static ulong ConvertToMbStrict(ulong sizeInBytes) => sizeInBytes >> 20;

    public static long GetBytesFromMb(long mbs) => mbs << 20;

    public static string FormatSize(long sizeInBytes, int digits) => FormatSize((ulong)sizeInBytes, digits);

    /// <summary>The size in the largest unit that leaves a number below 1024, such as "1.5 KB".</summary>
    public static string FormatSize(ulong sizeInBytes, int digits)
    {
        if (sizeInBytes < 1024) return $"{sizeInBytes} B";
        double kb = Math.Round(sizeInBytes / 1024.0, digits);
        if (kb < 1024) return $"{kb} KB";
        double mb = ConvertToMb(sizeInBytes, digits);
        if (mb < 1024) return $"{mb} MB";
        return $"{Math.Round(sizeInBytes / 1073741824.0, digits)} GB";
    }

    /// <summary>Somebody may have deleted it while the game runs.</summary>
    internal static void MakeFolderOf(string path) => Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);

    /// <summary>
    /// Puts what is written beside a file in its place. What cannot be finished goes again: on a full disk it would take the room of all that follows.
    /// </summary>
    internal static void Replace(string dstPath, bool withBackup, Action<string> write)
    {
        string tmpPath = dstPath + TemporarySuffix;
        try
        {
            write(tmpPath);
            ReplaceOrMove(dstPath, tmpPath, withBackup);
        }
        catch
        {
            DeleteIfExists(tmpPath);
            throw;
        }
    }

    /// <summary>As <see cref="ReplaceOrMove"/>, without making sure of the disk.</summary>
    internal static void Place(string dstPath, string tmpPath, bool withBackup)
    {
        if (File.Exists(dstPath)) File.Replace(tmpPath, dstPath, withBackup ? dstPath + BackupSuffix : null, ignoreMetadataErrors: true);
        else File.Move(tmpPath, dstPath);
    }

    // File.WriteAllText reserves the space first, and its error for a full disk cannot be told from others.
    internal static void WriteTemporary(string tmpPath, string contents)
    {
        MakeFolderOf(tmpPath);
        using var writer = new StreamWriter(tmpPath);
        writer.Write(contents);
    }
}

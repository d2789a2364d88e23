using Microsoft.Win32.SafeHandles;

namespace Tillory.Engine;

/// <summary>The downloaded bundles on this device, each version under its bundle's name and the hash of its contents. All of them are whole.</summary>
public static class BundleCache
{
    private const string Ending = ".bundle";

    public static bool Has(string bundle, UInt128 hash) => File.Exists(PathOf(bundle, hash));

    public static string PathOf(string bundle, UInt128 hash) => Path.Combine(FolderOf(bundle), $"{hash:x32}{Ending}");

    /// <summary>The version that came last. Null when there is none.</summary>
    public static string? FindNewest(string bundle) =>
        Directory.Exists(FolderOf(bundle)) ? Directory.GetFiles(FolderOf(bundle), "*" + Ending).MaxBy(File.GetLastWriteTimeUtc) : null;

    /// <summary>Gives a finished download its place. Deletes it when its contents are other than they should be.</summary>
    public static bool Keep(string downloaded, string bundle, UInt128 hash)
    {
        if (!BundleFile.IsIntact(downloaded, $"{hash:x32}"))
        {
            File.Delete(downloaded);
            return false;
        }
        using (SafeFileHandle file = File.OpenHandle(downloaded, access: FileAccess.Write)) RandomAccess.FlushToDisk(file);
        File.Move(downloaded, PathOf(bundle, hash), overwrite: true);
        return true;
    }

    /// <summary>Deletes all versions of a bundle but one. What cannot be deleted now only takes up room.</summary>
    public static void Clear(string bundle, UInt128 except = default)
    {
        if (!Directory.Exists(FolderOf(bundle))) return;
        foreach (string file in Directory.GetFiles(FolderOf(bundle)))
        {
            if (file == PathOf(bundle, except)) continue;
            try
            {
                File.Delete(file);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Report.Error($"An old version of the bundle {bundle} stays: {error.Message}");
            }
        }
    }

    private static string FolderOf(string bundle) => Path.Combine(AppPaths.Data, "bundles", bundle);
}

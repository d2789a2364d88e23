/*
 * Stateless helpers for paths and folders; an error from the file system reaches the caller, with
 * whatever was done before it left in place.
 */
namespace QN.Utils;

public static class IOUtils
{
    public static string CombinePath(params ReadOnlySpan<string> parts) => Path.Combine(parts);

    /// <summary>Leaves an empty folder, whatever was there.</summary>
    public static void CleanDirectory(string path)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        Directory.CreateDirectory(path);
    }

    public static bool IsUnwantedSystemFile(string path) => Path.GetFileName(path) == ".DS_Store";

    public static void CopyDirectory(string sourcePath, string destinationPath)
    {
        // File.Copy makes no folders, so this comes first. An existing folder is kept: files of
        // the same name are overwritten, others stay.
        Directory.CreateDirectory(destinationPath);
        foreach (string file in Directory.GetFiles(sourcePath))
        {
            if (!IsUnwantedSystemFile(file)) File.Copy(file, Path.Combine(destinationPath, Path.GetFileName(file)), overwrite: true);
        }
        foreach (string folder in Directory.GetDirectories(sourcePath))
            CopyDirectory(folder, Path.Combine(destinationPath, Path.GetFileName(folder)));
    }

    /// <summary>
    /// A leading separator yields an empty first part: "/a/b" gives "", "a", "b".
    /// </summary>
    public static string[] SplitPath(string path) => path.Split('/', Path.DirectorySeparatorChar);
}

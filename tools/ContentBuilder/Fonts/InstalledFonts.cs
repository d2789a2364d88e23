/*
 * Looks up font files by file name in the usual font folders of Windows, Linux and macOS. The
 * folders are searched once, at the first call, and the lookup then serves both the search by name
 * and the fingerprint of all names.
 */
using System.Security.Cryptography;
using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>The font files of this computer, by file name.</summary>
public static class InstalledFonts
{
    /// <summary>
    /// Folders of other systems do not exist here and drop out before the search.
    /// </summary>
    private static readonly Lazy<ILookup<string, string>> Files = new(() => Folders().Where(Directory.Exists)
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true }))
        .ToLookup(path => Path.GetFileName(path), StringComparer.OrdinalIgnoreCase));

    /// <summary>
    /// Null when no such file is found; of several with the same name the first wins.
    /// </summary>
    public static string? Find(string file) => Files.Value[file].FirstOrDefault();

    /// <summary>Changes when a font is installed or removed.</summary>
    public static string Identity =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('/', Files.Value.Select(file => file.Key).Order(StringComparer.Ordinal)))));

    private static string[] Folders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts"),
            Path.Combine(home, "Library/Fonts"), "/Library/Fonts", "/System/Library/Fonts",
        ];
    }
}

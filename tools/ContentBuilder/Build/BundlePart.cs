namespace Tillory.ContentBuilder;

/// <summary>What one step adds to one bundle. It is built again only when one of its files has changed, come or gone, or what it takes from others.</summary>
/// <param name="Taken">What matters to it in files of others: the letters that texts use, but not the texts.</param>
public sealed record BundlePart(string Bundle, IReadOnlyList<string> Files, string Taken = "")
{
    /// <summary>One part for each folder below the given one, named after it, with all its files of these endings in the order of their paths.</summary>
    public static IEnumerable<BundlePart> OnePerFolder(string parent, params string[] endings) =>
        !Directory.Exists(parent)
            ? []
            : from folder in Directory.EnumerateDirectories(parent).Order(StringComparer.Ordinal)
              let files = FilesBelow(folder, endings)
              where files.Count > 0
              select new BundlePart(Path.GetFileName(folder), files);

    /// <summary>In the order of their paths. Hidden ones are no content: editors put them beside files that are not saved yet.</summary>
    public static IReadOnlyList<string> FilesBelow(string folder, params string[] endings) =>
        !Directory.Exists(folder)
            ? []
            : [.. Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true })
                .Where(file => endings.Any(ending => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase)))
                .Order(StringComparer.Ordinal)];
}

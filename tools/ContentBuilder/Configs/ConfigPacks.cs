using System.IO.Compression;

namespace Tillory.ContentBuilder.Configs;

/// <summary>The archives "configs/main.zip" and so on, in which a content server offers configs to games that are already out.</summary>
public static class ConfigPacks
{
    private static readonly DateTimeOffset Always = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Makes them of the configs in the built resources. The same configs always give the same archives.</summary>
    public static void Write(string outputFolder)
    {
        using BundleFile resources = BundleFile.Open(Path.Combine(outputFolder, ResourceTextStep.Bundle + ".bundle"));
        string folder = Path.Combine(outputFolder, "configs");
        if (Directory.Exists(folder)) Directory.Delete(folder, true);
        Directory.CreateDirectory(folder);
        foreach (IGrouping<string, BundleEntry> pack in resources.Entries.Where(static entry => entry.Name.StartsWith("Configs/", StringComparison.Ordinal))
            .GroupBy(static entry => entry.Name.Split('/')[1]))
        {
            using ZipArchive archive = new(File.Create(Path.Combine(folder, pack.Key.ToLowerInvariant() + ".zip")), ZipArchiveMode.Create);
            foreach (BundleEntry entry in pack)
            {
                ZipArchiveEntry file = archive.CreateEntry(entry.Name.Split('/')[^1] + ".xml");
                file.LastWriteTime = Always;
                using Stream stream = file.Open();
                stream.Write(resources.Read(entry));
            }
        }
    }
}

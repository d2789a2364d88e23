namespace Tillory.ContentBuilder.Sound;

/// <summary>Recipes below assets/sounds: each folder is a bundle, but for the instruments that all of them play. See assets/sounds/README.md.</summary>
public sealed class SoundStep : IBuildStep
{
    /// <summary>
    /// To be raised when recipes sound different or <see cref="PackedSound"/> has changed: finished sounds are kept from one run to the next.
    /// </summary>
    public string Version => "1";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        BundlePart[] folders = [.. BundlePart.OnePerFolder(Path.Combine(assetsFolder, "sounds"), ".json")];
        IReadOnlyList<string> instruments = folders.FirstOrDefault(folder => folder.Bundle == Instrument.Folder)?.Files ?? [];
        return folders.Where(folder => folder.Bundle != Instrument.Folder).Select(folder => folder with { Files = [.. folder.Files, .. instruments] });
    }

    public void Build(BundlePart part, PartBuild build)
    {
        ILookup<bool, string> files = part.Files.ToLookup(IsInstrument);
        Dictionary<string, string> instruments = files[true].ToDictionary(file => $"\"{Path.GetFileNameWithoutExtension(file)}\"", BuildCache.HashOf);
        foreach (string file in files[false]) Render(file, instruments, build);
    }

    private static bool IsInstrument(string file) => Path.GetFileName(Path.GetDirectoryName(file)) == Instrument.Folder;

    private void Render(string file, Dictionary<string, string> instruments, PartBuild build)
    {
        try
        {
            Entry recipe = Entry.Load(file);
            string text = File.ReadAllText(file), name = Path.GetFileNameWithoutExtension(file), seed = recipe.Text("seed");
            string key = string.Join('\n',
                [nameof(SoundStep), Version, text, .. instruments.Where(instrument => text.Contains(instrument.Key)).Select(instrument => instrument.Value)]);
            void Add(string sound, Func<Recording> render) => build.Add(AssetKind.Sound, sound, build.Cache.Get($"{key}\n{sound}", () => render().Pack()));

            if (recipe.Find("tracks") != null)
            {
                Add(name, () => Music.Render(recipe, name + seed, warning => build.Problems.Warn(file, 0, warning)));
                return;
            }
            int takes = (int)recipe.Number("takes", 1, least: 1);
            foreach (string take in takes == 1 ? [name] : Enumerable.Range(1, takes).Select(number => $"{name}_{number}"))
                Add(take, () => Effect.Render(recipe, new Dice(take + seed)));
        }
        catch (RecipeError error)
        {
            build.Problems.Add(error.File, error.Line, error.Message);
            build.AddFaulty(AssetKind.Sound, Path.GetFileNameWithoutExtension(file));
        }
    }
}

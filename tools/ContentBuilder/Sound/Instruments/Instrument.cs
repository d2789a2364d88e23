namespace Tillory.ContentBuilder.Sound;

/// <summary>Layers that sound together on one note.</summary>
public sealed class Instrument
{
    public const string Folder = "instruments";

    private readonly List<Layer> _layers;

    public Instrument(Entry entry)
    {
        _layers = [.. entry.List("layers").Select(layer => new Layer(layer))];
        if (_layers.Count == 0) throw entry.Error("a sound needs \"layers\"");
    }

    /// <summary>The instrument of this name in the folder "instruments", which stands beside the recipe's own folder.</summary>
    public static Instrument Named(Entry recipe, string name)
    {
        string home = Path.GetDirectoryName(Path.GetFullPath(recipe.File))!;
        if (Path.GetFileName(home) == Folder) throw recipe.Error("an instrument cannot play another one");
        string shelf = Path.Combine(Path.GetDirectoryName(home)!, Folder);
        if (!Directory.Exists(shelf)) throw recipe.Error($"the folder {shelf} is missing");
        Dictionary<string, string> files = BundlePart.FilesBelow(shelf, ".json").ToDictionary(file => Path.GetFileNameWithoutExtension(file));
        Entry entry = Entry.Load(recipe.Choose(name, files, "instrument"));
        var instrument = new Instrument(entry);
        entry.RefuseOthers();
        return instrument;
    }

    public void Play(Note note, Dice dice, Tape tape, double at = 0)
    {
        foreach (Layer layer in _layers) layer.Play(note, dice, tape, at);
    }

    public Span<double> Play(Note note, Dice dice)
    {
        var tape = new Tape();
        Play(note, dice, tape);
        return tape.Samples;
    }
}

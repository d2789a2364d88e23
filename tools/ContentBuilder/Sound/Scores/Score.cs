namespace Tillory.ContentBuilder.Sound;

/// <summary>A piece written out: the arrangement's sections one after another, every word of every line turned into notes.</summary>
public sealed class Score
{
    public const int Drum = 0;   // the key of what has no pitch

    /// <summary>One note; times in seconds since the beginning.</summary>
    public readonly record struct Played(string Track, int Key, double At, double Length, double Strength, Chord Chord, int Bar);

    private readonly Entry _sections;
    private readonly IReadOnlyDictionary<string, Entry> _patterns;
    private readonly IReadOnlyDictionary<string, Track> _tracks;
    private readonly double _beat, _beats, _swing;

    public Score(Entry recipe, IReadOnlyDictionary<string, Track> tracks)
    {
        _tracks = tracks;
        _sections = recipe.Get("sections");
        _patterns = recipe.Find("patterns")?.Fields ?? new Dictionary<string, Entry>();
        _beat = 60 / recipe.Number("tempo", 100, least: 20);
        _beats = recipe.Number("beats", 4, least: 1);
        _swing = recipe.Number("swing", 0);
        Entry arrangement = recipe.Get("arrangement");
        foreach (string section in arrangement.Words) Add(arrangement.Choose(section, _sections.Fields, "section"));
        if (Bars == 0) throw arrangement.Error("the arrangement is empty");
    }

    public List<Played> Notes { get; } = [];
    public int Bars { get; private set; }

    /// <summary>The moment of a place given in bars. Swing makes the first half of a beat longer than the second.</summary>
    public double Seconds(double bars)
    {
        double place = bars * _beats, whole = Math.Floor(place), part = place - whole;
        return _beat * (whole + (part < 0.5 ? part * (1 + _swing) : 1 - (1 - part) * (1 - _swing)));
    }

    private void Add(Entry section)
    {
        Dictionary<string, Entry> lines = Lines(section);
        if (!lines.Remove("chords", out Entry? progression)) throw section.Error("a section needs \"chords\"");
        Line chords = Read(progression);
        foreach ((string name, Entry entry) in lines)
        {
            Track track = entry.Choose(name, _tracks, "track");
            Line line = Read(entry);
            if (chords.Bars % line.Bars != 0) throw entry.Error($"{line.Bars} bars do not fit into the section's {chords.Bars}");
            for (int bar = 0; bar < chords.Bars; bar += line.Bars)
                foreach (Line.Step step in line.Steps) Add(name, track, entry, step with { At = step.At + bar }, chords);
        }
        Bars += chords.Bars;
    }

    private void Add(string name, Track track, Entry entry, Line.Step step, Line chords)
    {
        Line.Step harmony = chords.Steps.LastOrDefault(chord => chord.At < step.At + 1e-9);
        if (harmony.Word == null) throw entry.Error("there is no chord yet for the first notes");
        var chord = new Chord(entry, harmony.Word);
        double end = track.Ring ? Math.Max(step.At + step.Length, harmony.At + harmony.Length) : step.At + step.Length;
        double at = Seconds(Bars + step.At), length = Seconds(Bars + end) - at;
        int order = 0;
        foreach (int key in track.Keys(entry, step.Word, chord))
            Notes.Add(new Played(name, key, at + order++ * track.Strum, length, step.Strength, chord, Bars + (int)step.At));
    }

    /// <summary>The lines of a section: those of the section it is "like", and its own in their place.</summary>
    private Dictionary<string, Entry> Lines(Entry section, int steps = 0)
    {
        if (steps > _sections.Fields.Count) throw section.Error("\"like\" leads round in a circle");
        Dictionary<string, Entry> lines = section.Find("like") is { } like
            ? Lines(like.Choose(section.Text("like"), _sections.Fields, "section"), steps + 1)
            : [];
        foreach ((string name, Entry line) in section.Fields)
            if (name != "like") lines[name] = line;
        return lines;
    }

    /// <summary>A line is written out, or it is the name of a pattern.</summary>
    private Line Read(Entry entry) => new(_patterns.GetValueOrDefault(string.Join(' ', entry.Words), entry));
}

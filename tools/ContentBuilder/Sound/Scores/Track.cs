namespace Tillory.ContentBuilder.Sound;

/// <summary>One player of a piece: the instrument, its place in the room and its way of playing chords.</summary>
public sealed class Track
{
    private readonly int _lowest, _highest;

    public Track(Entry entry)
    {
        Instrument = Instrument.Named(entry, entry.Text("play"));
        Level = entry.Number("level", 1);
        Pan = Math.Clamp(entry.Number("pan", 0), -1, 1);
        Wet = entry.Number("wet", 0.15);
        Strum = entry.Number("strum", 0);
        Ring = entry.Flag("ring");
        Echo = entry.Pair("echo", "seconds and share");
        string[] range = entry.Find("range")?.Words ?? ["C3", "C5"];
        if (range is not [var from, var to] || Pitch.Key(from) is not { } low || Pitch.Key(to) is not { } high)
            throw entry.Error("\"range\" needs two notes, the lowest and the highest");
        _lowest = low;
        _highest = high;
        entry.RefuseOthers();
    }

    public Instrument Instrument { get; }
    public double Level { get; }

    /// <summary>-1 is left, 1 is right.</summary>
    public double Pan { get; }

    /// <summary>The share that the room throws back.</summary>
    public double Wet { get; }

    /// <summary>Seconds from one note of a chord to the next.</summary>
    public double Strum { get; }

    /// <summary>Notes ring on until the chord changes.</summary>
    public bool Ring { get; }

    public (double Seconds, double Share)? Echo { get; }

    /// <summary>The keys that a word of a line means, in the order in which they are struck.</summary>
    public IEnumerable<int> Keys(Entry line, string word, Chord chord)
    {
        if (word == "x") return [Score.Drum];
        if (word == "*") return chord.Within(_lowest, _highest);
        if (word == "^") return chord.Within(_lowest, _highest).Reverse();
        if (int.TryParse(word, out int number)) return [chord.Tone(number, _lowest) ?? throw line.Error($"the chord {chord.Name} has no tone {number}")];
        return word.Split('+').Select(name => Pitch.Key(name) ?? throw line.Error($"\"{name}\" is not a note"));
    }
}

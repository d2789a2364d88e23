namespace Tillory.ContentBuilder.Sound;

/// <summary>A chord by its name: "G", "Em7", "D/F#".</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["9"] = [0, 4, 7, 10, 14], ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14], ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["dim"] = [0, 3, 6], ["+"] = [0, 4, 8],
    };

    private readonly int _root, _bass;
    private readonly int[] _tones;

    public Chord(Entry entry, string name)
    {
        Name = name;
        string[] parts = name.Split('/');
        int letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        _root = Pitch.Key(parts[0][..letters] + "0") ?? throw entry.Error($"\"{name}\" is not a chord");
        _tones = entry.Choose(parts[0][letters..], Kinds, "kind of chord");
        _bass = parts.Length == 1 ? _root : Pitch.Key(parts[1] + "0") ?? throw entry.Error($"\"{name}\" has no bass note after the stroke");
    }

    public string Name { get; }

    /// <summary>
    /// One of its tones as counted by players: 1 is the bass note, 3 and 5 the tones above the root, 8 the root again, 10 and 12 the tones above that.
    /// </summary>
    public int? Tone(int number, int lowest)
    {
        if (number == 1) return Above(lowest, _bass);
        int step = (number - 1) % 7;
        if (number < 1 || step % 2 != 0 || step / 2 >= _tones.Length) return null;
        return Above(lowest, _root) + _tones[step / 2] + (number - 1) / 7 * 12;
    }

    /// <summary>All its tones in a range, from low to high.</summary>
    public IEnumerable<int> Within(int lowest, int highest) => Enumerable.Range(lowest, highest - lowest + 1).Where(Has);

    public bool Has(int key) => _tones.Any(tone => (key - _root - tone) % 12 == 0);

    private static int Above(int lowest, int key) => lowest + ((key - lowest) % 12 + 12) % 12;
}

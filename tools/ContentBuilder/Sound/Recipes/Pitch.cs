namespace Tillory.ContentBuilder.Sound;

/// <summary>
/// A pitch that may move. It stands by itself ("C5", "F#3", "440" for Hz) or counts from the note that is played ("+7" semitones, "x2.5" times the frequency).
/// Pitches are kept in octaves above 1 Hz, so that equal steps sound equal.
/// </summary>
public sealed class Pitch
{
    private const string Letters = "C D EF G A B";   // the place of a letter is its step above C

    private readonly Curve _curve;
    private readonly bool _followsNote;

    public Pitch(Entry entry, params IReadOnlyList<string> words)
    {
        _curve = new Curve(entry, words, word => Octaves(entry, word));
        _followsNote = words.All(word => word == "|" || word[(word.IndexOf(':') + 1)..][0] is '+' or '-' or 'x');
    }

    public double At(double time, double letGo, double note) => (_followsNote ? note : 0) + _curve.At(time, letGo);

    public static double OfKey(int key) => Math.Log2(440) + (key - 69) / 12.0;

    /// <summary>The key on the piano, or nothing if this is not the name of a note: middle C, "C4", is 60.</summary>
    public static int? Key(string name)
    {
        if (name.Length < 2 || name[0] == ' ' || Letters.IndexOf(name[0]) is var step && step < 0) return null;
        int sign = name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return int.TryParse(name[(1 + Math.Abs(sign))..], out int octave) ? 12 * (octave + 1) + step + sign : null;
    }

    public static string Name(int key) => (Letters[key % 12] == ' ' ? $"{Letters[key % 12 - 1]}#" : Letters[key % 12].ToString()) + (key / 12 - 1);

    private static double Octaves(Entry entry, string word)
    {
        if (Key(word) is { } key) return OfKey(key);
        if (word.StartsWith('+') || word.StartsWith('-')) return entry.ToNumber(word, "pitch") / 12;
        double number = entry.ToNumber(word.TrimStart('x'), "pitch");
        return number > 0 ? Math.Log2(number) : throw entry.Error($"a pitch must be above 0, not \"{word}\"");
    }
}

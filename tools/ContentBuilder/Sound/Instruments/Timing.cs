namespace Tillory.ContentBuilder.Sound;

/// <summary>
/// When a layer is heard: once, several "times", "every" so many seconds, or as a row of "notes" ("C5 . C5+E5": a dot is a rest, a plus joins a chord).
/// With "every" alone it goes on as long as the sound. With "vary" no two are quite the same.
/// </summary>
public sealed class Timing
{
    private readonly double _at, _every, _times, _looseTime, _loosePitch, _looseLevel;
    private readonly List<Pitch[]> _notes;

    public Timing(Entry layer)
    {
        _at = layer.Number("at", 0);
        _every = layer.Number("every", 0, least: 0);
        _notes = [.. (layer.Find("notes")?.Words ?? ["+0"]).Select(word => Chord(layer, word))];
        if (_notes.Count == 0) throw layer.Error("\"notes\" is empty");
        _times = layer.Number("times", _every > 0 && _notes.Count == 1 ? double.PositiveInfinity : _notes.Count);
        if (layer.Find("vary") is not { } vary) return;
        _looseTime = vary.Number("at", 0);
        _loosePitch = vary.Number("pitch", 0) / 12;
        _looseLevel = vary.Number("level", 0);
        vary.RefuseOthers();
    }

    /// <summary>The moments within a note, each with the pitch and the loudness it has there.</summary>
    public IEnumerable<(double At, Func<double, double> Pitch, double Level)> Of(Note note, Dice dice)
    {
        for (int i = 0; i < _times && (double.IsFinite(_times) || _at + i * _every < note.Length); i++)
        {
            double loose = dice.Around(_loosePitch), when = _at + i * _every + dice.Around(_looseTime), level = 1 + dice.Around(_looseLevel);
            foreach (Pitch pitch in _notes[i % _notes.Count]) yield return (when, time => pitch.At(time, note.Length, note.Pitch(time)) + loose, level);
        }
    }

    private static Pitch[] Chord(Entry layer, string word)
    {
        if (word == ".") return [];
        string[] names = word[0] == '+' ? [word] : word.Split('+');
        return [.. names.Select(name => new Pitch(layer, name))];
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>Finds the notes that would hurt the ear, for those who write music without hearing it.</summary>
public static class Harmony
{
    private const double Passing = 0.3;   // seconds; shorter notes may rub

    public static IEnumerable<string> Complaints(Score score)
    {
        List<Score.Played> notes = [.. score.Notes.Where(note => note.Key != Score.Drum && note.Length > Passing).OrderBy(note => note.At)];
        for (int i = 0; i < notes.Count; i++)
        {
            Score.Played note = notes[i];
            if (!note.Chord.Has(note.Key) && note.Chord.Has(note.Key - 1)) yield return $"{Place(note)} rubs against the chord {note.Chord.Name}";
            foreach (Score.Played other in notes.Skip(i + 1).TakeWhile(other => other.At < note.At + note.Length - Passing))
                if (Math.Abs(other.Key - note.Key) is 1 or 13) yield return $"{Place(other)} rubs against {note.Track} {Pitch.Name(note.Key)}";
        }
    }

    private static string Place(Score.Played note) => $"bar {note.Bar + 1}: {note.Track} {Pitch.Name(note.Key)}";
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>
/// A value that moves in time: "3" stands still, "0:1 0.2:5" goes from 1 to 5 within 0.2 seconds.
/// Times after a "|" count from the moment the note is let go.
/// </summary>
public sealed class Curve
{
    private readonly List<(double Time, double Value)> _held = [], _released = [];

    /// <param name="read">turns the word of a point into its value</param>
    public Curve(Entry entry, IEnumerable<string> words, Func<string, double> read)
    {
        List<(double Time, double Value)> points = _held;
        foreach (string word in words)
        {
            if (word == "|")
            {
                points = _released;
                continue;
            }
            int colon = word.IndexOf(':');
            double time = colon < 0 ? 0 : entry.ToNumber(word[..colon]);
            if (points.Count > 0 && time <= points[^1].Time) throw entry.Error($"\"{word}\" must come later than the point before it");
            points.Add((time, read(word[(colon + 1)..])));
        }
        if (_held.Count == 0) throw entry.Error("a curve needs at least one value");
    }

    public double At(double time, double letGo)
    {
        if (time <= letGo || _released.Count == 0) return Between(_held, _held[0].Value, time);
        return Between(_released, Between(_held, _held[0].Value, letGo), time - letGo);
    }

    /// <summary>When a loudness that follows this curve has died away.</summary>
    public double End(double letGo)
    {
        if (_released.Count > 0) return letGo + _released[^1].Time;
        return _held[^1].Value == 0 ? _held[^1].Time : letGo;
    }

    private static double Between(List<(double Time, double Value)> points, double start, double time)
    {
        (double Time, double Value) from = (0, start);
        foreach ((double Time, double Value) to in points)
        {
            if (time < to.Time) return from.Value + (to.Value - from.Value) * (time - from.Time) / (to.Time - from.Time);
            from = to;
        }
        return from.Value;
    }
}

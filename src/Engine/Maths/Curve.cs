namespace Tillory.Engine;

/// <summary>
/// A value over time: smooth between its keys, never beyond them, and standing still before the first and after the last.
/// Written as "0:0 0.3:1.2 1:1"; a single number is a value that never changes.
/// </summary>
[WrittenAs("a curve like 0:0 0.3:1.2 1:1")]
public sealed class Curve
{
    public static readonly Curve Empty = new();

    private readonly CurveKey[] _keys;
    private readonly float[] _slopes;

    /// <summary>Keys in the order of their times. Two at the same time make a step.</summary>
    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        _keys = keys.ToArray();
        _slopes = new float[_keys.Length];
        for (int i = 0; i < _keys.Length; i++)
        {
            if (i > 0 && _keys[i].Time < _keys[i - 1].Time) throw new ArgumentException("The keys of a curve must be in the order of their times.");
            _slopes[i] = SlopeAt(i);
        }
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>A curve without keys is 0 everywhere.</summary>
    public bool IsEmpty => _keys.Length == 0;

    public float MinTime => IsEmpty ? 0 : _keys[0].Time;
    public float MaxTime => IsEmpty ? 0 : _keys[^1].Time;

    public float At(float time)
    {
        if (IsEmpty) return 0;
        if (!(time > _keys[0].Time)) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;
        int next = 1;
        while (_keys[next].Time < time) next++;
        CurveKey a = _keys[next - 1];
        CurveKey b = _keys[next];
        float width = b.Time - a.Time, t = (time - a.Time) / width, back = 1 - t;
        return a.Value * back * back * (1 + 2 * t) + b.Value * t * t * (1 + 2 * back)
            + t * back * width * (_slopes[next - 1] * back - _slopes[next] * t);
    }

    public static implicit operator Curve(float value) => new(new CurveKey(0, value));

    public static Curve operator *(Curve curve, float factor) => new(Array.ConvertAll(curve._keys, key => key with { Value = key.Value * factor }));

    public static bool TryParse(string text, out Curve curve)
    {
        bool isCurve = KeyText.TryParse(text, KeyText.TryParse, out List<(float Time, float Value)> keys);
        curve = isCurve ? new Curve([.. keys.Select(key => new CurveKey(key.Time, key.Value))]) : Empty;
        return isCurve;
    }

    // Flat where the curve turns, else between the steepness on both sides, so that it never overshoots a key.
    private float SlopeAt(int i)
    {
        (float before, float widthBefore) = Rise(i - 1);
        (float after, float widthAfter) = Rise(i);
        if (widthBefore == 0) return after;
        if (widthAfter == 0) return before;
        if (before * after <= 0) return 0;
        return 3 * (widthBefore + widthAfter) / ((2 * widthAfter + widthBefore) / before + (widthAfter + 2 * widthBefore) / after);
    }

    /// <summary>Steepness and width between a key and the next.</summary>
    private (float Slope, float Width) Rise(int i)
    {
        if (i < 0 || i + 1 >= _keys.Length) return default;
        float width = _keys[i + 1].Time - _keys[i].Time;
        return width == 0 ? default : ((_keys[i + 1].Value - _keys[i].Value) / width, width);
    }
}

namespace Tillory.Engine;

/// <summary>A colour over time, even between its keys. Written as "0:FFFFFF 0.8:FFCC00 1:FFCC0000"; a single colour never changes.</summary>
public sealed class ColorCurve
{
    public static readonly ColorCurve White = Color.White;

    private readonly (float Time, Color Color)[] _keys;

    /// <summary>At least one key, in the order of their times.</summary>
    public ColorCurve(params ReadOnlySpan<(float Time, Color Color)> keys) =>
        _keys = keys.Length > 0 ? keys.ToArray() : throw new ArgumentException("A colour curve needs a colour.");

    public Color At(float time)
    {
        int next = 0;
        while (next < _keys.Length && _keys[next].Time <= time) next++;
        if (next == 0) return _keys[0].Color;
        if (next == _keys.Length) return _keys[^1].Color;
        (float from, Color a) = _keys[next - 1];
        (float to, Color b) = _keys[next];
        return Color.Lerp(a, b, (time - from) / (to - from));
    }

    public static implicit operator ColorCurve(Color color) => new((0, color));

    public static bool TryParse(string text, out ColorCurve curve)
    {
        bool isCurve = KeyText.TryParse(text, Color.TryParse, out List<(float Time, Color Color)> keys) && keys.Count > 0;
        curve = isCurve ? new ColorCurve([.. keys]) : White;
        return isCurve;
    }
}

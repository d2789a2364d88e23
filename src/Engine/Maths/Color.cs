using System.Globalization;

namespace Tillory.Engine;

/// <summary>A colour with straight alpha, all parts from 0 to 1.</summary>
[WrittenAs("a colour like FFCC00 or FFCC0080")]
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float share) =>
        new(float.Lerp(a.R, b.R, share), float.Lerp(a.G, b.G, share), float.Lerp(a.B, b.B, share), float.Lerp(a.A, b.A, share));

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.StartsWith("#")) text = text[1..];
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits)) return false;
        if (text.Length == 6) bits = bits << 8 | 0xFF;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    /// <summary>Four bytes R, G, B, A with the alpha multiplied in, as vertices carry it.</summary>
    public uint Premultiplied
    {
        get
        {
            float alpha = Math.Clamp(A, 0, 1);
            float scale = alpha * 255;
            return (uint)(Math.Clamp(R, 0, 1) * scale + .5f) | (uint)(Math.Clamp(G, 0, 1) * scale + .5f) << 8
                | (uint)(Math.Clamp(B, 0, 1) * scale + .5f) << 16 | (uint)(scale + .5f) << 24;
        }
    }

    /// <summary>As <see cref="Premultiplied"/>, but covering less of what lies behind; with a glow of 1 the colour only adds its light.</summary>
    public uint Glowing(float glow)
    {
        uint bits = Premultiplied;
        return bits & 0xFFFFFF | (uint)((bits >> 24) * (1 - Math.Clamp(glow, 0, 1)) + .5f) << 24;
    }
}

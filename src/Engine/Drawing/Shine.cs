using System.Numerics;

namespace Tillory.Engine;

/// <summary>A band of light that lies across a picture.</summary>
/// <param name="Position">From 0, just before the picture, to 1, just behind it.</param>
/// <param name="Width">Its share of the picture.</param>
/// <param name="Angle">Degrees by which the band leans, counter-clockwise.</param>
/// <param name="Softness">How much of the band is edge.</param>
/// <param name="Brightness">1 lights the picture up to twice its colours.</param>
/// <param name="Gloss">How much a line in the middle of the band glints, as it does on polished things.</param>
public readonly record struct Shine(float Position, float Width = .3f, float Angle = 0, float Softness = 1, float Brightness = 1, float Gloss = 0)
{
    private const float GlintShare = .2f;

    /// <summary>The bright line in the middle, as a band of its own.</summary>
    internal ShineBand GlintIn(in Rect rect)
    {
        ShineBand band = In(rect);
        return band with { Reach = band.Reach * GlintShare, Core = 0 };
    }

    /// <summary>The band's lines in a rectangle: across it, from the middle of its light to where there is none.</summary>
    internal ShineBand In(in Rect rect)
    {
        (float sin, float cos) = MathF.SinCos(Angle * (MathF.PI / 180));
        var across = new Vector2(cos, sin);
        float half = (MathF.Abs(cos) * rect.Width + MathF.Abs(sin) * rect.Height) / 2;
        float reach = half * Width;
        return new ShineBand(across, Vector2.Dot(across, rect.Center) + (Position * 2 - 1) * (half + reach), reach, reach * (1 - Softness));
    }
}

/// <param name="Reach">How far from the middle line the light ends.</param>
/// <param name="Core">How far from it the light is full.</param>
internal readonly record struct ShineBand(Vector2 Across, float Middle, float Reach, float Core)
{
    public float LightAt(Vector2 point)
    {
        float distance = MathF.Abs(Vector2.Dot(Across, point) - Middle);
        return distance <= Core ? 1 : Math.Clamp((Reach - distance) / (Reach - Core), 0, 1);
    }
}

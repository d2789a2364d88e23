using System.Globalization;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A colour from a time of the span on. Written as "0.5:7A706A".</summary>
public readonly record struct TimedChangeColor(float Time, Color Value) : ITimedChange
{
    public static bool TryParse(string text, out TimedChangeColor change)
    {
        change = default;
        if (text.Split(':') is not [var time, var value]) return false;
        if (!float.TryParse(time, CultureInfo.InvariantCulture, out float at) || !Color.TryParse(value, out Color color)) return false;
        change = new TimedChangeColor(at, color);
        return true;
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>A back and forth around a value: "5.5 0.3" is 5.5 times a second by 0.3.</summary>
public sealed class Wobble
{
    private const double Settling = 0.25;   // seconds until a regular wobble has its full size

    private readonly double _rate, _size;

    public Wobble(Entry layer, string name) => (_rate, _size) = layer.Pair(name, "how often a second, and how much") ?? (0, 0);

    /// <summary>As a singer does it.</summary>
    public double Regular(double time) => _size == 0 ? 0 : _size * Math.Min(1, time / Settling) * Math.Sin(2 * Math.PI * _rate * time);

    /// <summary>As the wind does it: the value at each time.</summary>
    public Func<double, double> Irregular(Dice dice)
    {
        if (_size == 0) return _ => 0;
        double[] gusts = [.. Enumerable.Range(0, 101).Select(_ => dice.Around(_size))];
        return time =>
        {
            double place = time * _rate, share = place % 1;
            double from = gusts[(int)place % gusts.Length], to = gusts[((int)place + 1) % gusts.Length];
            return from + (to - from) * share * share * (3 - 2 * share);
        };
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>Something hollow that answers to one frequency: splits a sound into what lies below, around and above it.</summary>
public sealed class Resonator
{
    private double _damping, _straight, _across, _through, _first, _second;

    public double Low { get; private set; }
    public double Around { get; private set; }
    public double High { get; private set; }

    /// <param name="sharpness">0.7 is plain, 5 and more whistles</param>
    public void Tune(double frequency, double sharpness)
    {
        double bend = Math.Tan(Math.PI * Math.Clamp(frequency / Recording.Rate, 0.0002, 0.47));
        _damping = 1 / sharpness;
        _straight = 1 / (1 + bend * (bend + _damping));
        _across = bend * _straight;
        _through = bend * _across;
    }

    public void Next(double sample)
    {
        double rest = sample - _second;
        double around = _straight * _first + _across * rest;
        double low = _second + _across * _first + _through * rest;
        _first = 2 * around - _first;
        _second = 2 * low - _second;
        Low = low;
        Around = _damping * around;
        High = sample - Around - low;
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>The plain waves. Saw and square have their corners rounded, so that high notes stay clean.</summary>
public sealed class Oscillator(Func<double, double, double> shape) : ISource
{
    public static readonly Dictionary<string, Func<double, double, double>> Shapes = new()
    {
        ["sine"] = (phase, _) => Math.Sin(2 * Math.PI * phase),
        ["triangle"] = (phase, _) => 1 - 4 * Math.Abs((phase + 0.25) % 1 - 0.5),
        ["saw"] = (phase, step) => 1 - 2 * phase + Corner(phase, step),
        ["square"] = (phase, step) => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step),
    };

    private double _phase;

    public double Next(double frequency)
    {
        double step = frequency / Recording.Rate;
        double sample = shape(_phase, Math.Abs(step));
        _phase += step;
        _phase -= Math.Floor(_phase);
        return sample;
    }

    private static double Corner(double phase, double step)
    {
        if (phase < step) return -Square(1 - phase / step);
        if (phase > 1 - step) return Square(1 - (1 - phase) / step);
        return 0;
    }

    private static double Square(double x) => x * x;
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>A plucked string: one wave runs up and down the string and gets a little duller and softer each time.</summary>
public sealed class PluckedString : ISource
{
    private const double Brilliance = 4000;   // Hz, where "shine" is measured

    private readonly double[] _wave;
    private readonly double _loss, _dullness, _tuning;
    private int _place;
    private double _dull, _tuned, _before;

    /// <param name="ring">seconds until the tone has died away</param>
    /// <param name="shine">the same for its brilliance</param>
    /// <param name="pick">where it is plucked: 0.5 is the middle (round), 0.1 near the end (thin)</param>
    /// <param name="touch">how hard the finger is: up to this frequency in Hz it excites the string</param>
    public PluckedString(double frequency, double ring, double shine, double pick, double touch, Dice dice)
    {
        _loss = Math.Pow(10, -3 / (frequency * ring));
        double duller = Math.Min(0.999, Math.Pow(10, -3 / (frequency * Math.Min(shine, ring))) / _loss);
        _dullness = Dullness(duller * duller, Math.Cos(2 * Math.PI * Brilliance / Recording.Rate));

        // The loop is as long as one wave. The filter that dulls it takes a moment, the rest below a sample is made up by "tuning".
        double turn = 2 * Math.PI * frequency / Recording.Rate;
        double filterDelay = Math.Atan2(_dullness * Math.Sin(turn), 1 - _dullness * Math.Cos(turn)) / turn;
        double length = Recording.Rate / frequency - filterDelay;
        int samples = (int)(length - 0.2);
        _tuning = (1 - (length - samples)) / (1 + (length - samples));
        _wave = Pluck(samples, pick, 1 - Math.Exp(-2 * Math.PI * touch / Recording.Rate), dice);
    }

    public double Next(double frequency)
    {
        double sample = _wave[_place];
        _dull = _loss * (1 - _dullness) * sample + _dullness * _dull;
        _tuned = _tuning * (_dull - _tuned) + _before;
        _before = _dull;
        _wave[_place] = _tuned;
        _place = (_place + 1) % _wave.Length;
        return sample;
    }

    /// <summary>The first wave: a short push and its reflection from the near end, softened by the finger, with a trace of scratch.</summary>
    private static double[] Pluck(int samples, double pick, double softness, Dice dice)
    {
        var wave = new double[samples];
        for (int i = 0; i < samples; i++) wave[i] = dice.Around(0.02);
        wave[0] += 1;
        wave[(int)(pick * samples)] -= 1;
        double first = 0, second = 0, power = 0;
        for (int i = 0; i < 3 * samples; i++)
        {
            first += softness * (wave[i % samples] - first);
            if (i < samples) continue;
            second += softness * (first - second);
            if (i >= 2 * samples) wave[i % samples] = second;
        }
        double mean = wave.Average();
        foreach (double sample in wave) power += (sample - mean) * (sample - mean);
        double scale = 0.35 / Math.Sqrt(power / samples);
        return [.. wave.Select(sample => (sample - mean) * scale)];
    }

    /// <summary>The one-pole filter that lets this share of the power through at the angle whose cosine is given.</summary>
    private static double Dullness(double power, double cosine)
    {
        double a = 1 - power, b = 1 - power * cosine;
        return (b - Math.Sqrt(b * b - a * a)) / a;
    }
}

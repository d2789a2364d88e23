namespace Tillory.ContentBuilder.Sound;

/// <summary>Brings sounds to the loudness asked for, as the ear judges it, and keeps their peaks below the limit.</summary>
public static class Loudness
{
    private const double Peak = 0.88, Knee = 0.6;   // nothing is louder than the peak; above the knee it is pressed together gently
    private const double MostPressed = 1.6;         // how far a peak may stand above the limit before the sound is made softer instead
    private const double Moment = 0.2;              // seconds over which a short sound is judged

    public static void Level(double[][] channels, double decibels, bool whole)
    {
        double gain = Math.Pow(10, (decibels - Of(channels, whole)) / 20);
        double peak = channels.Max(channel => channel.Max(Math.Abs));
        gain = Math.Min(gain, MostPressed * Peak / peak);
        foreach (double[] channel in channels)
            for (int i = 0; i < channel.Length; i++) channel[i] = Press(gain * channel[i]);
    }

    /// <summary>In decibels below full scale: of the whole sound, or of its loudest moment.</summary>
    public static double Of(double[][] channels, bool whole)
    {
        int length = channels[0].Length, window = whole ? length : (int)(Moment * Recording.Rate);
        var power = new double[length];
        foreach (double[] channel in channels)
        {
            var head = new Resonator();   // the ear hears little of the deep and more of the bright
            head.Tune(38, 0.5);
            var ear = new Resonator();
            ear.Tune(1500, 0.7);
            for (int i = 0; i < length; i++)
            {
                head.Next(channel[i]);
                ear.Next(head.High);
                double heard = ear.Low + 1.26 * ear.Around + 1.58 * ear.High;
                power[i] += heard * heard;
            }
        }
        double sum = 0, most = 0;
        for (int i = 0; i < length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return 10 * Math.Log10(most / window + 1e-12);
    }

    private static double Press(double sample)
    {
        double size = Math.Abs(sample);
        return size <= Knee ? sample : Math.Sign(sample) * (Knee + (Peak - Knee) * Math.Tanh((size - Knee) / (Peak - Knee)));
    }
}

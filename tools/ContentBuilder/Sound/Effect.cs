namespace Tillory.ContentBuilder.Sound;

/// <summary>A sound effect: layers that play once, or a loop of some seconds.</summary>
public static class Effect
{
    private const double Blend = 1;         // seconds over which the end of a loop melts into its beginning
    private const double Silence = 0.0005;  // the end is cut off where it is softer than this share of the peak

    private static readonly double MiddleC = Pitch.OfKey(60);

    public static Recording Render(Entry recipe, Dice dice)
    {
        var layers = new Instrument(recipe);
        double loop = recipe.Number("loop", 0, least: 2 * Blend), room = recipe.Number("room", 0.5, least: 0.1), wet = recipe.Number("wet", 0);
        double loudness = recipe.Number("loudness", -18, most: 0);
        (double Seconds, double Share)? echo = recipe.Pair("echo", "seconds and share");
        recipe.RefuseOthers();

        var tape = new Tape();
        layers.Play(new Note(_ => MiddleC, loop > 0 ? loop + Blend : 1), dice, tape);
        if (echo is { } again) tape.Echo(again.Seconds, again.Share);
        if (wet > 0) AddRoom(tape, room, wet);

        double[] sound = loop > 0 ? Loop(tape, loop) : Trim(tape.Samples);
        if (sound.Length == 0) throw recipe.Error("this makes no sound");
        Loudness.Level([sound], loudness, whole: loop > 0);
        return new Recording([sound]);
    }

    private static void AddRoom(Tape tape, double seconds, double share)
    {
        var room = new Room(seconds);
        tape.Reach(tape.Samples.Length + (int)(seconds * Recording.Rate));
        foreach (ref double sample in tape.Samples) sample += share * room.Next(sample).Left;
    }

    private static double[] Loop(Tape tape, double seconds)
    {
        int length = (int)(seconds * Recording.Rate), blend = (int)(Blend * Recording.Rate);
        tape.Reach(length + blend);
        double[] sound = [.. tape.Samples[..length]];
        for (int i = 0; i < blend; i++)
        {
            double share = Math.PI / 2 * i / blend;
            sound[i] = Math.Sin(share) * sound[i] + Math.Cos(share) * tape.Samples[length + i];
        }
        return sound;
    }

    private static double[] Trim(Span<double> samples)
    {
        double peak = 0;
        foreach (double sample in samples) peak = Math.Max(peak, Math.Abs(sample));
        int end = samples.Length;
        while (end > 0 && Math.Abs(samples[end - 1]) <= Silence * peak) end--;
        return [.. samples[..end]];
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>
/// Takes away or lifts a part of a sound: "low 2000" keeps what lies below 2000 Hz, "high" above, "band" around it, "bell 300 db 6" lifts what lies around it.
/// The frequency may move ("low 0:5000 0.2:400") or follow the note ("low x4"); "q 3" makes the filter sharper.
/// </summary>
public sealed class Filter
{
    private const int Steps = 16;   // samples between two movements

    private static readonly Dictionary<string, Func<Resonator, double, double>> Kinds = new()
    {
        ["low"] = (hollow, _) => hollow.Low,
        ["high"] = (hollow, _) => hollow.High,
        ["band"] = (hollow, _) => hollow.Around,
        ["bell"] = (hollow, lift) => hollow.Low + hollow.High + lift * hollow.Around,
    };

    private readonly Func<Resonator, double, double> _kind;
    private readonly Pitch _frequency;
    private readonly double _sharpness = 0.7, _lift = 1;

    public Filter(Entry entry)
    {
        string[] words = entry.Words;
        _kind = entry.Choose(words.FirstOrDefault(""), Kinds, "filter");
        for (; words is [_, _, .., "q" or "db", var number]; words = words[..^2])
        {
            if (words[^2] == "q") _sharpness = Math.Max(0.1, entry.ToNumber(number));
            else _lift = Math.Pow(10, entry.ToNumber(number) / 20);
        }
        _frequency = new Pitch(entry, words[1..]);
    }

    public void Apply(Span<double> samples, Note note)
    {
        var hollow = new Resonator();
        for (int i = 0; i < samples.Length; i++)
        {
            double time = (double)i / Recording.Rate;
            if (i % Steps == 0) hollow.Tune(Math.Pow(2, _frequency.At(time, note.Length, note.Pitch(time))), _sharpness);
            hollow.Next(samples[i]);
            samples[i] = _kind(hollow, _lift);
        }
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>One ingredient of a sound: a wave or a whole instrument, when it is heard, and what becomes of it.</summary>
public sealed class Layer
{
    private const int Steps = 16;   // samples between two changes of pitch
    private const double Onset = 0.0005, Ending = 0.005;   // seconds in which a sound comes in and breaks off, so that it does not click

    private readonly Instrument? _instrument;
    private readonly Func<Note, Dice, ISource>? _source;
    private readonly Speech? _speech;
    private readonly Timing _timing;
    private readonly double _length;
    private readonly Pitch? _pitch, _modulator;
    private readonly Curve? _modulation, _level;
    private readonly Wobble _vibrato, _flutter;
    private readonly List<Filter> _filters;

    public Layer(Entry entry)
    {
        if (entry.Find("play") is { } name) _instrument = Instrument.Named(name, entry.Text("play"));
        else _source = Sources.Read(entry);
        _speech = entry.Find("say") is { } say ? new Speech(say) : null;
        _timing = new Timing(entry);
        _length = entry.Number("length", 0);
        _pitch = entry.Find("pitch") is { } moving ? new Pitch(moving, moving.Words) : null;
        _level = entry.Find("level") is { } loudness ? new Curve(loudness, loudness.Words, word => Math.Cbrt(loudness.ToNumber(word))) : null;
        if (entry.Find("fm") is { } fm)
        {
            _modulator = new Pitch(fm, fm.Words.FirstOrDefault(""));
            _modulation = new Curve(fm, fm.Words.Skip(1), word => fm.ToNumber(word));
        }
        _vibrato = new Wobble(entry, "vibrato");
        _flutter = new Wobble(entry, "flutter");
        _filters = [.. entry.List("filter").Select(filter => new Filter(filter))];
        entry.RefuseOthers();
    }

    public void Play(Note note, Dice dice, Tape tape, double start)
    {
        foreach ((double at, Func<double, double> tune, double strength) in _timing.Of(note, dice))
        {
            double letGo = _length > 0 ? _length : note.Length;
            var own = new Note(time => _pitch?.At(time, letGo, tune(time)) ?? tune(time), letGo, note.Strength * strength, _speech ?? note.Speech);
            tape.Lay(Once(own, dice), start + at);
        }
    }

    private Span<double> Once(Note note, Dice dice)
    {
        Span<double> samples = _instrument == null ? Wave(note, dice) : _instrument.Play(note, dice);
        foreach (Filter filter in _filters) filter.Apply(samples, note);
        Func<double, double> gusts = _flutter.Irregular(dice);
        for (int i = 0; i < samples.Length; i++)
        {
            double time = (double)i / Recording.Rate, left = (double)(samples.Length - i) / Recording.Rate;
            double loudness = _level?.At(time, note.Length) ?? 1;   // kept as a cube root: a straight line then sounds like a natural decay
            samples[i] *= loudness * loudness * loudness * Math.Max(0, 1 + gusts(time)) * Math.Min(1, left / Ending);
        }
        return samples;
    }

    private double[] Wave(Note note, Dice dice)
    {
        ISource wave = _source!(note, dice);
        var samples = new double[(int)((_level?.End(note.Length) ?? note.Length) * Recording.Rate)];
        double frequency = 0, swing = 0, speed = 0, turn = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double time = (double)i / Recording.Rate;
            if (i % Steps == 0)
            {
                double octaves = note.Pitch(time) + _vibrato.Regular(time) / 12;
                frequency = Math.Pow(2, octaves);
                speed = _modulator == null ? 0 : Math.Pow(2, _modulator.At(time, note.Length, octaves));
                swing = _modulation?.At(time, note.Length) * speed ?? 0;
            }
            turn += 2 * Math.PI * speed / Recording.Rate;
            samples[i] = note.Strength * Math.Min(1, time / Onset) * wave.Next(frequency + swing * Math.Cos(turn));
        }
        return samples;
    }
}

namespace Tillory.ContentBuilder.Sound;

/// <summary>What makes a voice somebody's own.</summary>
/// <param name="Size">how small the head is: 1 is a grown man, 1.15 a woman, 1.4 a child, 0.6 a cow</param>
/// <param name="Breath">air in the voice, 0 to 1</param>
/// <param name="Rough">growling, 0 to 1</param>
/// <param name="Edge">from 0.1 (soft) to 1 (piercing)</param>
/// <param name="Glide">seconds the mouth takes to move</param>
public sealed record VoiceShape(double Size, double Breath, double Rough, double Edge, double Glide);

/// <summary>A throat that buzzes, some breath, and a mouth whose hollows move from one speech sound to the next.</summary>
public sealed class Voice(Speech speech, VoiceShape shape, Dice dice) : ISource
{
    private const int Steps = 16;                         // samples between two movements of the mouth
    private const double Presence = 12,
        Sheen = 0.9;      // five hollows alone sound dull: the one lifts them towards the top, the other adds what lies above them
    private const double Jitter = 0.006, Growl = 0.03;    // how far the pitch is never quite steady

    private readonly Oscillator _throat = new(Oscillator.Shapes["saw"]), _growl = new(Oscillator.Shapes["sine"]);
    private readonly Resonator[] _mouth = [new(), new(), new(), new(), new()];
    private readonly Resonator _teeth = new();
    private Phone _now = speech.At(0) with { Voice = 0, Breath = 0, Hiss = 0 }, _onTheWay = speech.At(0) with { Voice = 0, Breath = 0, Hiss = 0 };
    private double _buzz, _before, _unsteady, _unsteadyTarget;
    private int _tick;

    public double Next(double frequency)
    {
        if (_tick % Steps == 0) MoveMouth((double)_tick / Recording.Rate);
        if (_tick % (20 * Steps) == 0) _unsteadyTarget = dice.Around(Jitter + Growl * shape.Rough);
        _tick++;

        double pitch = frequency * (1 + _unsteady), air = dice.Around(1);
        double rough = 1 - shape.Rough * (0.5 + 0.5 * _growl.Next(pitch / 2));
        _buzz += shape.Edge * (_throat.Next(pitch) * rough - _buzz);
        double sample = _now.Voice * (_buzz + shape.Breath * air) + _now.Breath * 0.35 * air;
        double edge = sample - _before;
        _before = sample;

        sample += Presence * edge;
        foreach (Resonator hollow in _mouth)
        {
            hollow.Next(sample);
            sample = hollow.Low;
        }
        _teeth.Next(air);
        return 0.5 * (sample + Sheen * edge) + _now.Hiss * _teeth.Around;
    }

    private void MoveMouth(double time)
    {
        double speed = 1 - Math.Exp(-Steps / (shape.Glide * Recording.Rate));
        _onTheWay = _onTheWay.Towards(speech.At(time), speed);
        _now = _now.Towards(_onTheWay, speed);
        _mouth[0].Tune(_now.Low * shape.Size, _now.Low / 80);
        _mouth[1].Tune(_now.Middle * shape.Size, _now.Middle / 110);
        _mouth[2].Tune(_now.High * shape.Size, _now.High / 170);
        _mouth[3].Tune(3500 * shape.Size, 12);
        _mouth[4].Tune(4500 * shape.Size, 12);
        _teeth.Tune(_now.HissAt, 1.5);
        _unsteady += 0.1 * (_unsteadyTarget - _unsteady);
    }
}

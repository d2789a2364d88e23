using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>Shakes a button again and again until somebody has done something.</summary>
public sealed class StrikeEventHighlightButtonAnimation : GameComponent
{
    private Motion? _seq;

    public required Node Target { get; init; }

    /// <summary>Seconds between two shakes.</summary>
    public float Interval { get; init; } = 3;

    public float PunchDuration { get; init; } = 1;

    /// <summary>The share of its size by which it grows.</summary>
    public float PunchStrength { get; init; } = 1;

    /// <summary>How often a second it turns.</summary>
    public int PunchVibrato { get; init; } = 10;

    /// <summary>How far it swings back: from 0, not at all, to 1.</summary>
    public float PunchElasticity { get; init; } = 1;

    public void Play()
    {
        if (_seq is { IsPlaying: true }) return;
        Stop();
        _seq = Motion.Sequence(this)
            .Then(Target.PunchScale(new Vector2(PunchStrength), PunchDuration, PunchVibrato, PunchElasticity)).Wait(Interval)
            .Looped();
    }

    public void Stop()
    {
        _seq?.Kill();
        _seq = null;
        Target.LocalScale = Vector2.One;
    }
}

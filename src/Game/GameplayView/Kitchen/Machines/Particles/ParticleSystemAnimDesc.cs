namespace Tillory.Behaviour.Gameplay;

/// <summary>A playback of particles over a span of time. What it does not name stays as the particle system has it.</summary>
public sealed class ParticleSystemAnimDesc
{
    /// <summary>Otherwise nothing new comes; what flies lives on.</summary>
    public bool Play { get; init; } = true;

    /// <summary>So long after the beginning of the span it starts.</summary>
    public float StartOffset { get; init; }

    /// <summary>So long before the end of the span it stops; 0 for not at all.</summary>
    public float FinishOffset { get; init; }

    /// <summary>So long before the end of the span it starts, whatever <see cref="StartOffset"/> says.</summary>
    public float FinisherOffset { get; init; }

    /// <summary>The offsets are shares of the span, not seconds.</summary>
    public bool RelativeOffsets { get; init; }

    /// <summary>Seconds of the span. For stages without an end.</summary>
    public float? OverrideDuration { get; init; }

    public bool? OverrideLoop { get; init; }
    public Color? StartColor { get; init; }

    /// <summary>Over the span, from 0 to 1.</summary>
    public Curve? StartColorAlpha { get; init; }

    /// <summary>Each holds from its time on until the next one's.</summary>
    public List<TimedChangeColor> StartColorSet { get; init; } = [];

    public Curve? StartLifetime { get; init; }
    public Curve? StartSize { get; init; }

    /// <summary>Particles a second.</summary>
    public Curve? EmissionRate { get; init; }

    /// <inheritdoc cref="StartColorSet"/>
    public List<TimedChangeVector3Random> VelocityOverTimeRandom { get; init; } = [];

    /// <inheritdoc cref="StartColorSet"/>
    public List<TimedChangeVector3Random> ForceOverTimeRandom { get; init; } = [];
}

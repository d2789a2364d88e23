using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Throws off many small pictures: sparks, steam, confetti. Works in the world and on the interface. Settings may change at any time;
/// those of the start hold for the particles to come, those of the flight for all.
/// Each command reaches the systems on objects below too, unless its name says alone.
/// </summary>
public sealed partial class ParticleSystem : Drawable, IAnimate
{
    /// <summary>Each particle shows one of them. A size of 1 shows it as it was drawn.</summary>
    public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Seconds of one playback. Curves of the start run once from 0 to 1 in this time.</summary>
    public float Duration { get; set; } = 5;

    public bool Loop { get; set; } = true;

    /// <summary>Plays each time it becomes active.</summary>
    public bool AutoPlay { get; set; } = true;

    public float SimulationSpeed { get; set; } = 1;

    /// <summary>Particles a second, over the playback.</summary>
    public Curve Rate { get; set; } = 10;

    public List<Burst> Bursts { get; set; } = [];

    /// <summary>While there are so many, no new ones come.</summary>
    public int MaxCount { get; set; } = 1000;

    public EmitterShape Shape { get; set; }

    /// <summary>Width and height.</summary>
    public Vector2 ShapeSize { get; set; } = new(100, 100);

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>The angle in which particles spread around the direction; 360 for all directions.</summary>
    public float Fan { get; set; }

    /// <summary>Particles fly away from the middle of the shape, whatever the direction.</summary>
    public bool Outwards { get; set; }

    /// <summary>Seconds.</summary>
    public Curve Lifetime { get; set; } = 1;

    /// <summary>Units a second.</summary>
    public Curve Speed { get; set; } = 100;

    public Curve Size { get; set; } = 1;

    /// <summary>By what share of it a particle's value may be smaller. 0: all are alike.</summary>
    public float LifetimeVariety { get; set; }
    public float SpeedVariety { get; set; }
    public float SizeVariety { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>Each particle starts at some angle between these, in degrees.</summary>
    public float AngleFrom { get; set; }
    public float AngleTo { get; set; }

    /// <summary>Each particle turns at some speed between these, in degrees a second.</summary>
    public float SpinFrom { get; set; }
    public float SpinTo { get; set; }

    /// <summary>Multiplied with the size, over a particle's life from 0 to 1.</summary>
    public Curve SizeOverLife { get; set; } = 1;

    /// <summary>Multiplied with the colour, over a particle's life from 0 to 1.</summary>
    public ColorCurve ColorOverLife { get; set; } = ColorCurve.White;

    /// <summary>What pulls particles down, in units a second and second.</summary>
    public float Gravity { get; set; }

    /// <summary>What share of its speed a particle loses to the air in a second, at first.</summary>
    public float Drag { get; set; }

    /// <summary>Added to a particle's own velocity: for each one and axis something between these.</summary>
    public Vector2 VelocityFrom { get; set; }
    public Vector2 VelocityTo { get; set; }

    /// <summary>Pushes particles: for each one and axis something between these.</summary>
    public Vector2 ForceFrom { get; set; }
    public Vector2 ForceTo { get; set; }

    /// <summary>0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    /// <summary>Particles stay where they are when the object moves on.</summary>
    public bool StaysInWorld { get; set; }

    /// <summary>Where its chance comes from; <see cref="Chance.Looks"/> unless a test wants to know it.</summary>
    public Chance? Chance { get; set; }

    /// <summary>Seconds since the playback began; with a loop they begin anew.</summary>
    public float PlaybackTime { get; set; }

    public int Count { get; private set; }

    public bool IsEmitting { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>It throws off nothing and nothing flies any more.</summary>
    public bool IsStopped => !IsEmitting && Count == 0;

    public void Play() => ForAll(Node, static system => system.PlayAlone());

    public void Pause() => ForAll(Node, static system => system.PauseAlone());

    /// <summary>No new particles come; those that fly live on.</summary>
    public void Stop() => ForAll(Node, static system => system.StopAlone());

    /// <summary>Stops, and nothing is left.</summary>
    public void Clear() => ForAll(Node, static system => system.ClearAlone());

    /// <summary>Goes on after a pause, else begins a playback unless one runs.</summary>
    public void PlayAlone()
    {
        if (!IsPaused && !IsEmitting) Begin();
        IsPaused = false;
    }

    public void PauseAlone() => IsPaused = !IsStopped;

    public void StopAlone() => IsEmitting = IsPaused = false;

    public void ClearAlone()
    {
        StopAlone();
        Count = 0;
    }

    void IAnimate.Animate() => Advance(Time.Delta * SimulationSpeed);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (AutoPlay) PlayAlone();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        ClearAlone();
    }

    private static void ForAll(Node node, Action<ParticleSystem> action)
    {
        if (node.Get<ParticleSystem>() is { } system) action(system);
        for (int i = 0; i < node.Children.Count; i++) ForAll(node.Children[i], action);
    }

    private void Begin()
    {
        IsEmitting = true;
        PlaybackTime = 0;
        _owed = 0;
    }
}

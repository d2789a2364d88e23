/*
 * Plays one particle description at a time against its own clock. SetAnim stores the description,
 * resets the clock and stops what was playing; UpdateAnim then has to be called with the elapsed
 * seconds, since it is what starts, changes and stops the particles as the offsets fall due. Start
 * writes the values that are read once per playback, Change those that vary with time, both at the
 * start and on later updates.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets particles come, change and go within a span of time, such as a stage of a machine's work.</summary>
public sealed class ParticleSystemController : GameComponent
{
    private ParticleSystemAnimDesc? _curAnimDesc;
    private bool _started, _finished, _oldLoop;
    private float _duration, _timePassed;

    /// <summary>The one on this object, unless another is named.</summary>
    public ParticleSystem ParticleSystem { get => field ??= Get<ParticleSystem>()!; init; }

    /// <summary>Takes the place of what was there before.</summary>
    /// <param name="duration">Seconds of the span.</param>
    public void SetAnim(ParticleSystemAnimDesc? desc, float duration)
    {
        // Puts Loop back while the outgoing description is still known; otherwise the value saved
        // further down would be the previous override.
        if (_curAnimDesc is { Play: true, OverrideLoop: not null }) ParticleSystem.Loop = _oldLoop;
        _curAnimDesc = desc;
        _duration = desc?.OverrideDuration ?? duration;
        _timePassed = 0;
        // Comes before the check on Play, so a null description or one that does not play still
        // ends the emission.
        ParticleSystem.Stop();
        if (desc is not { Play: true }) return;
        if (desc.OverrideLoop is { } loop) (_oldLoop, ParticleSystem.Loop) = (ParticleSystem.Loop, loop);
        _started = false;
        // With a FinishOffset of 0 the end counts as already dealt with, so UpdateAnim does not
        // stop the playback.
        _finished = desc.FinishOffset == 0;
        if (desc is { FinisherOffset: 0, StartOffset: 0 }) Start(desc);
    }

    /// <param name="deltaTime">Seconds.</param>
    public void UpdateAnim(float deltaTime)
    {
        if (_curAnimDesc is not { Play: true } desc) return;
        _timePassed += deltaTime;
        float unit = desc.RelativeOffsets ? _duration : 1, left = _duration - _timePassed;
        // In a span of 10 seconds with relative offsets, a FinisherOffset of 0.2 starts it once 2
        // seconds or less are left, a StartOffset of 0.2 once 2 seconds have passed.
        if (!_started && (desc.FinisherOffset != 0 ? left <= desc.FinisherOffset * unit : _timePassed >= desc.StartOffset * unit)) Start(desc);
        if (!_finished && left <= desc.FinishOffset * unit)
        {
            _finished = true;
            ParticleSystem.Stop();
        }
        Change(desc);
    }

    private void Start(ParticleSystemAnimDesc desc)
    {
        _started = true;
        // Removes particles that outlived the previous playback, which would otherwise mix with
        // the new ones.
        ParticleSystem.Clear();
        // A span of zero or less leaves the duration that the particle system already has.
        if (_duration > 0) ParticleSystem.Duration = _duration;
        if (desc.StartColor is { } color) ParticleSystem.Color = color;
        if (desc.StartLifetime is { } lifetime) ParticleSystem.Lifetime = lifetime;
        if (desc.StartSize is { } size) ParticleSystem.Size = size;
        if (desc.EmissionRate is { } rate) ParticleSystem.Rate = rate;
        Change(desc);
        ParticleSystem.Play();
    }

    private void Change(ParticleSystemAnimDesc desc)
    {
        // With a span of 10 seconds, StartOffset 2 and FinishOffset 3, both in seconds, 4.5
        // seconds passed give 2.5 / 5 = 0.5.
        float time = (_timePassed - desc.StartOffset) / (_duration - desc.StartOffset - desc.FinishOffset);
        if (desc.StartColorAlpha is { } alpha) ParticleSystem.Color = ParticleSystem.Color.WithAlpha(alpha.At(Math.Clamp(time, 0, 1)));
        if (Find(desc.StartColorSet, time, out TimedChangeColor color)) ParticleSystem.Color = color.Value;
        if (Find(desc.VelocityOverTimeRandom, time, out TimedChangeVector3Random? velocity))
            (ParticleSystem.VelocityFrom, ParticleSystem.VelocityTo) = (Flat(velocity!.LeftValue), Flat(velocity.RightValue));
        if (Find(desc.ForceOverTimeRandom, time, out TimedChangeVector3Random? force))
            (ParticleSystem.ForceFrom, ParticleSystem.ForceTo) = (Flat(force!.LeftValue), Flat(force.RightValue));
    }

    /// <summary>The latest change whose time has come.</summary>
    private static bool Find<T>(List<T> changes, float time, out T? found) where T : ITimedChange
    {
        found = default;
        bool isFound = false;
        foreach (T change in changes)
        {
            // The list needs no order: of times 0.8, 0 and 0.5, a time of 0.6 finds 0.5. Of equal
            // times the first in the list wins.
            if (change.Time > time || isFound && change.Time <= found!.Time) continue;
            found = change;
            isFound = true;
        }
        return isFound;
    }

    private static Vector2 Flat(Vector3 value) => new(value.X, value.Y);
}

/*
 * Hands out the configured Duration at each call; CheckDescription logs an error for a negative
 * one, while 0 passes.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Always the same.</summary>
public sealed class FixedDurationGetter : BaseDurationGetter
{
    public required float Duration { get; init; }

    public override float GetDuration() => Duration;

    public override void CheckDescription()
    {
        if (Duration < 0) Log.TraceError(FarmLogTag.Behaviour, this, "FixedDurationGetter: wrong description");
    }
}

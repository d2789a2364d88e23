namespace Tillory.Engine;

/// <summary>
/// One animation. The times of all keys are seconds, rising; before its first key a timeline has the first key's value, after its last the last's.
/// </summary>
public sealed class FigureAnimation
{
    public required string Name { get; init; }
    public required float Duration { get; init; }
    public required BoneTimeline[] Bones { get; init; }
    public required AlphaTimeline[] Alphas { get; init; }
    public required PictureTimeline[] Pictures { get; init; }

    /// <summary>In the order of their times.</summary>
    public required FigureEvent[] Events { get; init; }
}

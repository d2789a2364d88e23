using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A push from a time of the span on: for each particle and axis something between two values.</summary>
public sealed class TimedChangeVector3Random : ITimedChange
{
    public float Time { get; init; }
    public Vector3 LeftValue { get; init; }
    public Vector3 RightValue { get; init; }
}

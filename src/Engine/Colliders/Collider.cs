using System.Numerics;

namespace Tillory.Engine;

/// <summary>An area of the world that taps and ray casts find. It needs nothing visible.</summary>
public abstract class Collider : Component
{
    /// <summary>Where the area stands in the object's own space.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>A number from 0 to 31 by which ray casts choose.</summary>
    public int Group { get; set; }
}

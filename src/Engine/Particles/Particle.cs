using System.Numerics;

namespace Tillory.Engine;

internal struct Particle
{
    public Vector2 Position;
    public Vector2 Velocity;
    public float Age;
    public float Lifetime;
    public float Size;

    /// <summary>How large a unit of its system was in the world when it flew off.</summary>
    public float Unit;
    public float Angle;
    public float Spin;
    public Color Color;
    public Sprite Sprite;

    /// <summary>Its place between the two ends of a range, one for each axis.</summary>
    public Vector2 VelocityShare;
    public Vector2 ForceShare;
}

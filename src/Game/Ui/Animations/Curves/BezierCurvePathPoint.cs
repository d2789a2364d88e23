using System.Numerics;

namespace Tillory.Ui;

/// <summary>A point of a <see cref="BezierCurvePath"/>: where its object is in the world.</summary>
public sealed class BezierCurvePathPoint : GameComponent
{
    public Vector2 Position => new(Node.Position.X, Node.Position.Y);
}

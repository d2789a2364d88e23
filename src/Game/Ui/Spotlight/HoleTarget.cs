using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Marks the middle of an object for a light that is to show it.</summary>
public sealed class HoleTarget : GameComponent
{
    /// <summary>
    /// Tells where the middle of an object is, in world units, also when it moves. Things of a kitchen stand on their lower edge, but a light shows
    /// their middle: where that is marked, or where they can be tapped.
    /// </summary>
    public static Func<Vector2> GetMiddleGetter(Node target) =>
        target.GetBelow<HoleTarget>() is { } marked
            ? GetTransformPositionGetter(marked.Node)
            : GetTransformPositionGetter(target, target.Get<Collider>()?.Offset ?? default);

    /// <param name="offset">From the object's own place.</param>
    public static Func<Vector2> GetTransformPositionGetter(Node target, Vector2 offset = default) => () =>
    {
        if (target.IsAlive()) return Vector2.Transform(offset, target.World);
        Log.TraceError(FarmLogTag.Tutorial, "Target is null");
        return default;
    };
}

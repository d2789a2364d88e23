using System.Numerics;

namespace Tillory.Engine;

/// <summary>Motions of objects. Where an end has no depth, the object keeps its own.</summary>
public static class NodeMotions
{
    /// <summary>To a place in the world.</summary>
    public static Motion MoveTo(this Node node, Vector3 end, float seconds) =>
        Motion.To(node, () => node.Position, place => node.Position = place, end, seconds);

    public static Motion MoveTo(this Node node, Vector2 end, float seconds) =>
        Motion.To(node, () => Flat(node.Position), place => node.Position = Deep(place, node.Position), end, seconds);

    /// <summary>To a place in the parent's space.</summary>
    public static Motion MoveLocallyTo(this Node node, Vector3 end, float seconds) =>
        Motion.To(node, () => node.LocalPosition, place => node.LocalPosition = place, end, seconds);

    public static Motion MoveLocallyTo(this Node node, Vector2 end, float seconds) =>
        Motion.To(node, () => Flat(node.LocalPosition), place => node.LocalPosition = Deep(place, node.LocalPosition), end, seconds);

    /// <summary>To a place in the world, in a bow that leans towards a point between.</summary>
    public static Motion MoveInBowTo(this Node node, Vector2 middle, Vector2 end, float seconds) => new Tween(node, seconds, () =>
    {
        Vector2 start = Flat(node.Position);
        return share => node.Position = Deep(BezierHelper.BezierInterpolation(start, middle, end, share), node.Position);
    });

    /// <summary>To a place in the world, in leaps of a height.</summary>
    public static Motion JumpTo(this Node node, Vector2 end, float height, float seconds, int jumps = 1) =>
        Jump(node, () => Flat(node.Position), place => node.Position = Deep(place, node.Position), end, height, seconds, jumps);

    /// <summary>To a place in the parent's space, in leaps of a height.</summary>
    public static Motion JumpLocallyTo(this Node node, Vector2 end, float height, float seconds, int jumps = 1) =>
        Jump(node, () => Flat(node.LocalPosition), place => node.LocalPosition = Deep(place, node.LocalPosition), end, height, seconds, jumps);

    public static Motion ScaleTo(this Node node, Vector2 end, float seconds) =>
        Motion.To(node, () => node.LocalScale, scale => node.LocalScale = scale, end, seconds);

    public static Motion ScaleTo(this Node node, float end, float seconds) => node.ScaleTo(new Vector2(end), seconds);

    /// <summary>To an angle in degrees. From 0 to 720 it turns twice.</summary>
    public static Motion TurnTo(this Node node, float end, float seconds) =>
        Motion.To(node, () => node.LocalRotation, angle => node.LocalRotation = angle, end, seconds);

    /// <summary>By an angle in degrees, counted from where it stands when its time has come.</summary>
    public static Motion TurnBy(this Node node, float angle, float seconds) => new Tween(node, seconds, () =>
    {
        float start = node.LocalRotation;
        return share => node.LocalRotation = start + angle * share;
    });

    /// <inheritdoc cref="Motion.Punch"/>
    public static Motion PunchScale(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Motion.Punch(node, () => node.LocalScale, scale => node.LocalScale = scale, strength, seconds, vibrato, elasticity);

    /// <inheritdoc cref="Motion.Shake"/>
    public static Motion ShakePlace(this Node node, Vector2 strength, float seconds, int vibrato = 10,
        float randomness = 90, bool snapping = false, bool fadeOut = true) =>
        Motion.Shake(node, () => Flat(node.LocalPosition), place => node.LocalPosition = Deep(place, node.LocalPosition),
            strength, seconds, vibrato, randomness, snapping, fadeOut);

    private static Motion Jump(Node node, Func<Vector2> get, Action<Vector2> set, Vector2 end, float height, float seconds, int jumps) =>
        new Tween(node, seconds, () =>
        {
            Vector2 start = get();
            return share =>
            {
                float leap = share * jumps % 1;
                set(Vector2.Lerp(start, end, share) + new Vector2(0, 4 * height * leap * (1 - leap)));
            };
        }).Eased(Ease.Linear);

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Vector3 Deep(Vector2 place, Vector3 before) => new(place, before.Z);
}

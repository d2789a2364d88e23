using System.Numerics;

namespace Tillory.Engine;

// What a motion can change: any value that can be read and set. The words of nodes, rectangles and looks stand on these.
public abstract partial class Motion
{
    /// <summary>Calls with the share of the way: 0 at the beginning, 1 at the end, and what the ease makes of it between them.</summary>
    public static Motion Drive(EngineObject? owner, float seconds, Action<float> step) => new Tween(owner, seconds, () => step);

    /// <summary>From the value that is there when its time has come to another.</summary>
    public static Motion To(EngineObject? owner, Func<float> get, Action<float> set, float end, float seconds) => new Tween(owner, seconds, () =>
    {
        float start = get();
        return share => set(float.Lerp(start, end, share));
    });

    public static Motion To(EngineObject? owner, Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) => new Tween(owner, seconds, () =>
    {
        Vector2 start = get();
        return share => set(Vector2.Lerp(start, end, share));
    });

    public static Motion To(EngineObject? owner, Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds) => new Tween(owner, seconds, () =>
    {
        Vector3 start = get();
        return share => set(Vector3.Lerp(start, end, share));
    });

    public static Motion To(EngineObject? owner, Func<Color> get, Action<Color> set, Color end, float seconds) => new Tween(owner, seconds, () =>
    {
        Color start = get();
        return share => set(Color.Lerp(start, end, share));
    });

    /// <summary>Strikes a value so that it swings back and comes to rest where it was.</summary>
    /// <param name="strength">How far it goes at first.</param>
    /// <param name="vibrato">How often a second it turns.</param>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Motion Punch(EngineObject? owner, Func<Vector2> get, Action<Vector2> set,
        Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(owner, get, set, seconds, () => Swings.Punch(strength, Swings.Count(vibrato, seconds), elasticity));

    /// <summary>Shakes a value about where it is.</summary>
    /// <param name="strength">How far it goes, and in which direction.</param>
    /// <param name="vibrato">How often a second it turns.</param>
    /// <param name="randomness">By how many degrees each swing may leave the direction.</param>
    /// <param name="snapping">Keeps to whole numbers.</param>
    /// <param name="fadeOut">Becomes weaker towards the end.</param>
    public static Motion Shake(EngineObject? owner, Func<Vector2> get, Action<Vector2> set, Vector2 strength, float seconds,
        int vibrato = 10, float randomness = 90, bool snapping = false, bool fadeOut = true) =>
        Swing(owner, get, snapping ? value => set(new Vector2(MathF.Round(value.X), MathF.Round(value.Y))) : set, seconds,
            () => Swings.Shake(strength, Swings.Count(vibrato, seconds), randomness, fadeOut));

    private static Tween Swing(EngineObject? owner, Func<Vector2> get, Action<Vector2> set, float seconds, Func<Swings> begin) => new(owner, seconds, () =>
    {
        Vector2 rest = get();
        Swings swings = begin();
        return share => set(rest + swings.At(share));
    });
}

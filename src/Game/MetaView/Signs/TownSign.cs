using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Something that hangs over the town; its first object is as large as what one sees. Where there is a menu, <see cref="TownFrame"/> keeps all signs clear
/// of it and of each other.
/// </summary>
public sealed class TownSign : GameComponent
{
    /// <summary>How quickly it gives way.</summary>
    private const float Pace = 12;

    private static readonly List<TownSign> Signs = [];

    private Vector2 _home;
    private float _scale = 1;

    /// <summary>What matters less makes room for what matters more.</summary>
    public enum Importance
    {
        Wish,
        Speech,
        Land,
        Button,
        Repair,

        /// <summary>The player wants to read it now.</summary>
        Asked,
    }

    /// <summary>Those that matter most come first.</summary>
    public static IReadOnlyList<TownSign> All => Signs;

    public Importance Matters { get; init; }

    /// <summary>It has its place, and only others give way.</summary>
    public bool Stays { get; init; }

    public bool IsShown => Node.Children[0].Active;

    /// <summary>The part of the world that it takes where it belongs.</summary>
    public Rect Area
    {
        get
        {
            Node shown = Node.Children[0];
            Rect area = shown.Rect!.Local;
            area = area with { X = area.X + shown.LocalPosition.X, Y = area.Y + shown.LocalPosition.Y };
            return area.Transform(Stays ? Node.World : Matrix3x2.CreateTranslation(_home) * Node.Parent!.World);
        }
    }

    /// <summary>How far aside it is. In the world.</summary>
    public Vector2 Way { get; private set; }

    /// <summary>Moves it aside, a little in each frame.</summary>
    /// <param name="way">In the world. Null while there is no room for it.</param>
    /// <param name="mustHurry">It hides something, or is hidden, and must be there at once.</param>
    public void GiveWay(Vector2? way, bool mustHurry)
    {
        float share = mustHurry ? 1 : 1 - MathF.Exp(-Pace * Time.Delta), scale = Approach(_scale, way == null ? 0 : 1, share, .01f);
        Vector2 to = way ?? Way, next = new(Approach(Way.X, to.X, share, 1), Approach(Way.Y, to.Y, share, 1));
        if (Changes(ref _scale, scale)) Node.LocalScale = new Vector2(scale);
        if (Way == next) return;
        Way = next;
        Node.Rect!.AnchoredPosition = _home + next / Node.Parent!.WorldScale;
    }

    protected override void OnCreated() => _home = Node.Rect?.AnchoredPosition ?? Vector2.Zero;

    protected override void OnEnabled()
    {
        int place = Signs.FindIndex(other => other.Matters < Matters);
        Signs.Insert(place < 0 ? Signs.Count : place, this);
    }

    protected override void OnDisabled() => Signs.Remove(this);

    private static float Approach(float from, float to, float share, float near) =>
        MathF.Abs(to - from) < near ? to : from + (to - from) * share;
}

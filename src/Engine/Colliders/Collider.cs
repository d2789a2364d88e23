using System.Numerics;

namespace Tillory.Engine;

/// <summary>An area of the world that taps and searches find. It needs nothing visible.</summary>
public abstract class Collider : Component
{
    /// <summary>Where the area stands in the object's own space.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>A number from 0 to 31 by which searches choose.</summary>
    public int Group { get; set; }

    /// <summary>
    /// How far in front the player sees it: the place of the frontmost thing that its object shows, or else the nearest object above.
    /// Canvases do not count: a sign over a house brings no more to the front than itself, and takes its taps first anyway.
    /// </summary>
    internal int Place
    {
        get
        {
            int place = FrontOf(Node);
            for (Node? above = Node.Parent; above != null && place < 0; above = above.Parent) place = OwnFrontOf(above);
            return place;
        }
    }

    public bool Contains(Vector2 world)
    {
        Vector3 point = Node.ToLocal(new Vector3(world, 0));
        return Covers(new Vector2(point.X, point.Y) - Offset);
    }

    protected internal override void OnEnabled() => Colliders.Add(this);

    protected internal override void OnDisabled() => Colliders.Remove(this);

    /// <param name="point">In the object's space, measured from <see cref="Offset"/>.</param>
    private protected abstract bool Covers(Vector2 point);

    private static int FrontOf(Node node)
    {
        int place = OwnFrontOf(node);
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].ActiveInTree) place = Math.Max(place, FrontOf(node.Children[i]));
        return place;
    }

    private static int OwnFrontOf(Node node)
    {
        int place = -1;
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Drawable { IsActiveAndEnabled: true } drawable and not Canvas) place = Math.Max(place, drawable.Place);
        return place;
    }
}

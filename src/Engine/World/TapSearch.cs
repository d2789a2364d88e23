using System.Numerics;

namespace Tillory.Engine;

/// <summary>Finds the topmost graphic under the pointer, in the order in which the player sees them.</summary>
internal static class TapSearch
{
    private static readonly List<(ITapFilter Filter, bool Answer)> Asked = [];
    private static Vector2 _screen, _world;

    public static Node? Find(Camera camera, Vector2 screen, Vector2 world)
    {
        _screen = screen;
        _world = world;
        Asked.Clear();
        IReadOnlyList<Drawable> drawn = DrawOrder.Last;
        for (int i = drawn.Count - 1; i >= 0; i--)
        {
            if (drawn[i] is not Canvas { IsActiveAndEnabled: true, DrawsItself: true } canvas) continue;
            if (!camera.Shows(canvas.Layer) || canvas.Viewer is { } viewer && viewer != camera || !CanvasGroup.TakesTapsAbove(canvas.Node)) continue;
            if (Find(canvas, canvas.Node) is { } found) return found;
        }
        return null;
    }

    private static Node? Find(Canvas canvas, Node node)
    {
        bool showsChildren = true;
        IReadOnlyList<Component> components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (!component.IsActiveAndEnabled) continue;
            if (component is CanvasGroup { TakesTaps: false } || component is Canvas { OwnSorting: true } && component != canvas) return null;
            if (component is Mask mask) showsChildren = mask.Covers(_world);
        }

        IReadOnlyList<Node> children = node.Children;
        for (int i = children.Count - 1; i >= 0 && showsChildren; i--)
            if (children[i].ActiveInTree && Find(canvas, children[i]) is { } found) return found;
        for (int i = components.Count - 1; i >= 0; i--)
            if (components[i] is Graphic { IsActiveAndEnabled: true, TakesTaps: true } graphic && Covers(graphic) && Passes(canvas, node)) return node;
        return null;
    }

    private static bool Covers(Graphic graphic)
    {
        Vector3 point = graphic.Node.ToLocal(new Vector3(_world, 0));
        return graphic.Covers(new Vector2(point.X, point.Y));
    }

    private static bool Passes(Canvas canvas, Node node)
    {
        for (Node? above = node; above != null; above = above == canvas.Node ? null : above.Parent)
            for (int i = 0; i < above.Components.Count; i++)
                if (above.Components[i] is ITapFilter filter and Component { IsActiveAndEnabled: true } && !Ask(filter)) return false;
        return true;
    }

    // Several graphics may lie below one filter.
    private static bool Ask(ITapFilter filter)
    {
        foreach ((ITapFilter asked, bool answer) in Asked)
            if (asked == filter) return answer;
        bool takes = true;
        try
        {
            takes = filter.TakesTap(_screen);
        }
        catch (Exception exception)
        {
            Report.Exception(exception, filter);
        }
        Asked.Add((filter, takes));
        return takes;
    }
}

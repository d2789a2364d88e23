namespace Tillory.Engine;

/// <summary>How much room an object wants along one axis.</summary>
/// <param name="Flexible">Its share of the room that is left over.</param>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    /// <summary>What an object's content wants, unless its <see cref="LayoutElement"/> says something else.</summary>
    public static LayoutSize Of(Node node, int axis)
    {
        var size = new LayoutSize();
        LayoutElement? element = null;
        for (int i = 0; i < node.Components.Count; i++)
        {
            Component component = node.Components[i];
            if (!component.IsActiveAndEnabled) continue;
            if (component is ILayoutContent content) size = Max(size, content.Wants(axis));
            else if (component is LayoutElement found) element ??= found;
        }
        return element?.Over(size, axis) ?? size;
    }

    private static LayoutSize Max(LayoutSize a, LayoutSize b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));
}

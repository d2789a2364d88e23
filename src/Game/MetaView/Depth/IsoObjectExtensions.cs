namespace Tillory.Common.Meta;

public static class IsoObjectExtensions
{
    /// <summary>Brings an object to the front or the back, as far as the town's order says.</summary>
    public static void SortTransform(this Node node, int order)
    {
        float z = IsoGrid.GetWorldZValueForSortingOrder(order);
        // Whoever stays where they are costs nothing.
        if (node.LocalPosition.Z != z) node.LocalPosition = node.LocalPosition with { Z = z };
    }

    /// <summary>How many cells the pictures of an object rise above the far corner of its ground.</summary>
    /// <param name="far">The cell in that corner, counted from the one on whose point the object stands.</param>
    public static int MeasureHeight(this Node node, GridCoords far)
    {
        float top = 0;
        foreach (SpriteView view in node.GetAllBelow<SpriteView>(inactiveToo: true))
            if (view.Sprite is { } picture) top = Math.Max(top, view.Node.Position.Y - node.Position.Y + picture.Area.Top - picture.Pivot.Y);
        float corner = (far.X + far.Y + 2) * IsoGrid.CartRightVertexOffset.Y;
        return Math.Max(1, (int)MathF.Ceiling((top - corner) / IsoGrid.CartTopVertexOffset.Y));
    }
}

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
}

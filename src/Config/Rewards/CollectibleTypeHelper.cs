namespace Tillory.Utils;

public static class CollectibleTypeHelper
{
    private static readonly CollectibleType[] VisualOrder = [CollectibleType.Wood, CollectibleType.Bricks,
        CollectibleType.Nails, CollectibleType.Paint, CollectibleType.Glass];

    /// <summary>Where a building material stands among the others on the screen. Everything else comes last.</summary>
    public static int GetCollectibleVisualOrder(CollectibleType type)
    {
        int order = Array.IndexOf(VisualOrder, type);
        return order < 0 ? int.MaxValue : order;
    }
}

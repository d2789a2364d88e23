namespace Tillory.Engine;

/// <summary>All working drawables, sorted anew only after one of them changed its place.</summary>
internal static class DrawOrder
{
    private static readonly List<Drawable> Items = [];
    private static bool _changed;

    public static void Add(Drawable item)
    {
        Items.Add(item);
        _changed = true;
    }

    public static void Remove(Drawable item) => Items.Remove(item);

    public static void MarkChanged() => _changed = true;

    public static IReadOnlyList<Drawable> Sorted()
    {
        if (_changed) Items.Sort(static (a, b) => (a.Layer.Id, a.Order, -a.Node.Position.Z).CompareTo((b.Layer.Id, b.Order, -b.Node.Position.Z)));
        _changed = false;
        return Items;
    }

    public static void Reset() => Items.Clear();
}

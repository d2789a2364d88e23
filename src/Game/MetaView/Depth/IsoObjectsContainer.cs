namespace Tillory.Common.Meta;

/// <summary>All that is drawn in the town's order. Things join when they come into sight and leave when they go.</summary>
public static class IsoObjectsContainer
{
    private static readonly List<IIsoObject> Objects = [];

    public static IReadOnlyList<IIsoObject> IsoObjects => Objects;

    /// <summary>Another number tells that something which stands still has come, gone or moved.</summary>
    public static int Version { get; private set; }

    public static void Register(IIsoObject item)
    {
        Objects.Add(item);
        if (item.IsStatic) Version++;
    }

    public static void Unregister(IIsoObject item)
    {
        if (Objects.Remove(item) && item.IsStatic) Version++;
    }

    public static void OnStaticIsoObjectCoordsChanged() => Version++;

    /// <summary>The old scene is gone, and so should be all that stood in it.</summary>
    public static void OnSceneLoad()
    {
        if (Objects.Count == 0) return;
        Log.TraceErrorFormat(FarmLogTag.Meta, "IsoObjectsContainer.OnSceneLoad: _isoObjects.Count = {0}", Objects.Count);
        Objects.Clear();
        Version++;
    }
}

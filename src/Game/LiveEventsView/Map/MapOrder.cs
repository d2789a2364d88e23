namespace Tillory.Events.Map;

/// <summary>The drawing order on the map: what stands lower lies in front.</summary>
internal static class MapOrder
{
    public static float At(float y, int minY, int maxY, int minOrder, int maxOrder) =>
        float.Lerp(minOrder, maxOrder, Math.Clamp(1 - (y - minY) / (maxY - minY), 0, 1));
}

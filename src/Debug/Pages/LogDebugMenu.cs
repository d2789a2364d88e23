/*
 * Offers three presets for the log, each a pair of tags and trace types that Let writes to
 * LogUtility.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>What gets into the log.</summary>
public sealed class LogDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    public override string Name => "Logs";

    public override void Draw()
    {
        if (ScopedWideButton("Set default", 0, 0)) Let(LogUtility.GetAllTags(), [TraceType.Warning, TraceType.Error, TraceType.Exception]);
        if (ScopedWideButton("BrainCloud + FB", 0, 1)) Let([LogTag.BrainCloud, FarmLogTag.Facebook], LogUtility.GetAllTypes());
        if (ScopedWideButton("All", 0, 2)) Let(LogUtility.GetAllTags(), LogUtility.GetAllTypes());
    }

    private static void Let(List<int> tags, List<TraceType> types)
    {
        // Both sets are replaced, not added to, so pressing one preset drops the one before. A new
        // preset must therefore name everything it wants to see.
        LogUtility.ActiveTags = tags.ToHashSet();
        LogUtility.ActiveTypes = types.ToHashSet();
    }
}

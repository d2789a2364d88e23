/*
 * Lists the saved segments, or "none" if there are none, and can have them updated; the button
 * comes first, so the list is read after its call.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The player's segments.</summary>
public sealed class SegmentationDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    public override string Name => "Segments";

    public override void Draw()
    {
        SegmentationController segmentation = GameState.SegmentationController;
        if (ScopedButton("Update segments", 0, 0)) segmentation.CheatUpdateSegments();
        ScopedLabel("<b>Segments:</b>\n" + string.Join(",", segmentation.AllSavedSegments.DefaultIfEmpty("none")), 0, 1, (4, 3));
    }
}

/*
 * Builds motions that move, resize or shake a UiRect. Each method gives Motion a getter and a
 * setter for one property of the rectangle, and passes rect.Node rather than the rectangle itself
 * as the first argument. MoveTo and Shake both write AnchoredPosition, so running both at once on
 * one rectangle makes them compete for it.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>Motions of interface rectangles.</summary>
public static class RectMotions
{
    /// <summary>Moves the anchored position.</summary>
    public static Motion MoveTo(this UiRect rect, Vector2 end, float seconds) =>
        Motion.To(rect.Node, () => rect.AnchoredPosition, place => rect.AnchoredPosition = place, end, seconds);

    public static Motion SizeTo(this UiRect rect, Vector2 end, float seconds) => Motion.To(rect.Node, () => rect.Size, size => rect.Size = size, end, seconds);

    /// <summary>
    /// Leaves OffsetMax alone; changing both offsets takes a second motion from OffsetMaxTo.
    /// </summary>
    public static Motion OffsetMinTo(this UiRect rect, Vector2 end, float seconds) =>
        Motion.To(rect.Node, () => rect.OffsetMin, offset => rect.OffsetMin = offset, end, seconds);

    public static Motion OffsetMaxTo(this UiRect rect, Vector2 end, float seconds) =>
        Motion.To(rect.Node, () => rect.OffsetMax, offset => rect.OffsetMax = offset, end, seconds);

    /// <inheritdoc cref="Motion.Shake"/>
    public static Motion Shake(this UiRect rect, Vector2 strength, float seconds, int vibrato = 10,
        float randomness = 90, bool snapping = false, bool fadeOut = true) =>
        Motion.Shake(rect.Node, () => rect.AnchoredPosition, place => rect.AnchoredPosition = place, strength, seconds, vibrato, randomness, snapping, fadeOut);
}

/*
 * Chooses whether a Mask cuts by its rectangle or by the ellipse within it.
 */
namespace Tillory.Engine;

public enum MaskShape
{
    Rectangle,
    Ellipse,
}

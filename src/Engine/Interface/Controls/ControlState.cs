/*
 * Names the one state a control shows; Disabled outranks Pressed, then Selected, then Highlighted.
 */
namespace Tillory.Engine;

public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}

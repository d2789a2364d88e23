/*
 * Supplies the anchored position as the value that the inherited Evaluate reads and then writes
 * back, one curve for each axis.
 */
using System.Numerics;

namespace Tillory.Ui;

/// <summary>Moves something of the interface.</summary>
public sealed class RectTransformAncPosAnim : BaseVector2CurveAnim
{
    protected override Vector2 Value
    {
        get => RectTransform.AddRect().AnchoredPosition;
        set => RectTransform.AddRect().AnchoredPosition = value;
    }
}

using System.Numerics;

namespace Tillory.Ui;

/// <summary>Changes the size of something of the interface.</summary>
public sealed class RectTransformSizeDeltaAnim : BaseVector2CurveAnim
{
    protected override Vector2 Value
    {
        get => RectTransform.AddRect().SizeDelta;
        set => RectTransform.AddRect().SizeDelta = value;
    }
}

using System.Numerics;

namespace Tillory.Ui;

/// <summary>Follows a curve in each direction.</summary>
public abstract class BaseVector2CurveAnim : BaseCurveAnim
{
    public required Node RectTransform { get; init; }
    public Curve XCurve { get; init; } = Curve.Empty;
    public Curve YCurve { get; init; } = Curve.Empty;

    /// <summary>A direction without a curve stays as it is; else it becomes 0.</summary>
    public bool IgnoreEmptyCurves { get; init; }

    protected override EngineObject Target => RectTransform;

    protected override IEnumerable<Curve> Curves => [XCurve, YCurve];

    protected abstract Vector2 Value { get; set; }

    public override void Evaluate(float time)
    {
        Vector2 now = Value;
        Value = new Vector2(At(XCurve, time, now.X), At(YCurve, time, now.Y));
    }

    private float At(Curve curve, float time, float now) => curve.IsEmpty && IgnoreEmptyCurves ? now : curve.At(time);
}

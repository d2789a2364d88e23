/*
 * Sets the node's local rotation outright from a single curve at each evaluation, so the angle it
 * had before has no part in the result.
 */
namespace Tillory.Ui;

/// <summary>Turns something of the interface.</summary>
public sealed class RectTransformRotationAnim : BaseCurveAnim
{
    public required Node RectTransform { get; init; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public Curve ZCurve { get; init; } = Curve.Empty;

    protected override EngineObject Target => RectTransform;

    protected override IEnumerable<Curve> Curves => [ZCurve];

    public override void Evaluate(float time) => RectTransform.LocalRotation = ZCurve.At(time);
}

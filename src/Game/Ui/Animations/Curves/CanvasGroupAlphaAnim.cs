/*
 * Writes the alpha curve's value at the given time straight into the group, whatever alpha was
 * there before; the overrides name target and curve for the base class.
 */
namespace Tillory.Ui;

/// <summary>Fades a part of the interface.</summary>
public sealed class CanvasGroupAlphaAnim : BaseCurveAnim
{
    public required CanvasGroup CanvasGroup { get; init; }
    public Curve AlphaCurve { get; init; } = Curve.Empty;

    protected override EngineObject Target => CanvasGroup;

    protected override IEnumerable<Curve> Curves => [AlphaCurve];

    public override void Evaluate(float time) => CanvasGroup.Alpha = AlphaCurve.At(time);
}

namespace Tillory.Ui;

/// <summary>Fades a figure in or out.</summary>
public sealed class SkeletonAnimationAlphaAnim : BaseMotionAnim
{
    public required FigureView Animation { get; init; }
    public required float Duration { get; init; }
    public float StartAlpha { get; init; }
    public float EndAlpha { get; init; }

    /// <summary>Begins with <see cref="StartAlpha"/>, not with what is there.</summary>
    public bool ResetAlpha { get; init; } = true;

    protected override Motion Begin() => Animation.FadeTo(EndAlpha, Duration).OwnedBy(this);

    protected override void Restore()
    {
        if (ResetAlpha) Animation.Color = Animation.Color.WithAlpha(StartAlpha);
    }
}

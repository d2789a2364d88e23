namespace Tillory.Ui;

/// <summary>Moves something from one place to another.</summary>
public sealed class LocalMoveAnim : BaseMotionAnim
{
    public required Node AnimRoot { get; init; }

    /// <summary>An empty object beside it, as is <see cref="EndPos"/>.</summary>
    public required Node StartPos { get; init; }

    public required Node EndPos { get; init; }
    public Ease Ease { get; init; } = Ease.Linear;
    public required float Duration { get; init; }

    protected override bool StaysWhereItStops => true;

    protected override Motion Begin() => AnimRoot.MoveLocallyTo(EndPos.LocalPosition, Duration).Eased(Ease).OwnedBy(this);

    protected override void Restore() => AnimRoot.LocalPosition = StartPos.LocalPosition;
}

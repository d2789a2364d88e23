namespace Tillory.Behaviour.Gameplay;

/// <summary>Keeps something in the landscape of a kitchen busy: it does one thing after the other, and then begins anew.</summary>
public sealed class FarmMetaSkeletonAnimationController : BaseFarmComponent
{
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation)), NotNullOrEmptyCollection] public List<string> AnimationNames { get; init; } = [];

    /// <summary>Otherwise it rests until <see cref="StartLoop"/>.</summary>
    public bool PlayOnStart { get; init; }

    public void StartLoop() => Animation.Player.PlayRound(AnimationNames);

    public override void CheckDescription()
    {
        base.CheckDescription();
        if (Animation.Get<PausableSkeletonAnimation>() == null)
            Log.TraceErrorFormat(FarmLogTag.Validation, this, "'{0}' has no PausableSkeletonAnimation", Animation.Node.Name);
    }

    protected override void InitInternal(Level level)
    {
        if (PlayOnStart) StartLoop();
    }
}

namespace Tillory.Common.Meta;

/// <summary>Who sells at a market. She waves, weighs and tidies up by turns; while nobody can come, she only waits.</summary>
public sealed class MetaSharedMarketAnimationController : MetaObjectPart<RuntimeMetaPlacedMarketState>, IUpdate
{
    private bool? _isIdleLoop;

    public required FigureView SaleWomanAnimation { get; init; }
    [AnimationName(nameof(SaleWomanAnimation))] public string IdleAnimationName { get; init; } = "idle";
    [AnimationName(nameof(SaleWomanAnimation)), NotNullOrEmptyCollection] public List<string> AnimationNames { get; init; } = ["wave", "weigh", "arrange"];

    /// <summary>Nobody sells while the market is carried about.</summary>
    private bool IsOpen => State.IsConnectedToMainRoad && Town.BuildManager.CurPlacingBuildingId != State.Id;

    public void Update() => SaleWomanAnimation.TimeScale = MetaController.MetaGameplaySpeed;

    protected override void Begin()
    {
        SaleWomanAnimation.Player.Completed += entry =>
        {
            if (!entry.IsLooping) PlayNext(entry.Name);
        };
        Listen(Town.BuildManager.OnCurModeChanged, _ => UpdateAnimation());
        UpdateAnimation();
        foreach (string resource in State.InternalStorages.Keys)
            if (Node.Find(resource) == null) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "No storage view for resource '{0}'", resource);
    }

    private void UpdateAnimation()
    {
        if (!Changes(ref _isIdleLoop, !IsOpen)) return;
        if (IsOpen) PlayNext("");
        else SaleWomanAnimation.Player.Play(IdleAnimationName, loop: true);
    }

    /// <summary>Between any two things she does, she waits a little.</summary>
    private void PlayNext(string last) =>
        SaleWomanAnimation.Player.Play(last == IdleAnimationName ? AnimationNames[Chance.Looks.Next(AnimationNames.Count)] : IdleAnimationName);
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>A cat that nothing can upset. It looks on while a booster calms the guests, and likes to be stroked.</summary>
public sealed class FarmZenCat : BaseFarmComponent, IClicked
{
    private const float HalfWidth = 95;

    public required Node Root { get; init; }
    public required Node WidePlace { get; init; }

    /// <summary>For windows that do not reach the other one.</summary>
    public required Node NarrowPlace { get; init; }

    public required FigureView Animation { get; init; }

    /// <summary>What it does all day, one after the other.</summary>
    [AnimationName(nameof(Animation)), NotNullOrEmptyCollection] public List<string> IdleAnimationNames { get; init; } = [];

    [AnimationName(nameof(Animation))] public required string TapAnimationName { get; init; }
    public SoundClip? TapSound { get; init; }

    public void OnClicked(Touch touch)
    {
        SoundHelper.PlaySound(TapSound);
        Animation.Player.Play(TapAnimationName);
        Animation.Player.QueueRound(IdleAnimationNames);
    }

    protected override void InitInternal(Level level)
    {
        Root.Active = level.CurLevelInfoProvider.HasBooster(BoosterType.Zen);
        if (!Root.Active) return;
        Animation.Player.PlayRound(IdleAnimationNames);
        Camera.MainViewChanged += Sit;
        Sit();
    }

    protected override void OnDestroyed()
    {
        Camera.MainViewChanged -= Sit;
        base.OnDestroyed();
    }

    private void Sit()
    {
        bool fits = Camera.Main is not { } camera || camera.View.X <= WidePlace.Position.X - HalfWidth;
        Root.Position = (fits ? WidePlace : NarrowPlace).Position;
    }
}

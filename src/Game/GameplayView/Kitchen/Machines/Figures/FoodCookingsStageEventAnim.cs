namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure looks up when one of several machines begins something, and goes back to what it did.</summary>
public sealed class FoodCookingsStageEventAnim : BaseFarmComponent, ICookingListener
{
    private bool _isIdle;

    [NotNullOrEmptyCollection] public List<FoodCooking> FoodCookings { get; init; } = [];
    public CookingStage CookingStage { get; init; } = CookingStage.Cooking;
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleAnimationName { get; init; }
    [AnimationName(nameof(Animation))] public required string StageAnimationName { get; init; }

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        if (!_isIdle || stage != CookingStage) return;
        _isIdle = false;
        Animation.Player.Play(StageAnimationName).Completed += Rest;
    }

    protected override void InitInternal(Level level)
    {
        foreach (FoodCooking cooking in FoodCookings)
        {
            cooking.Init(level);
            cooking.AddCookingListener(this);
        }
        Rest();
    }

    private void Rest()
    {
        _isIdle = true;
        Animation.Player.Play(IdleAnimationName);
    }
}

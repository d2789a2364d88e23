namespace Tillory.Behaviour.Gameplay;

/// <summary>One figure for several machines that stand for one: it works as long as one of them does.</summary>
public sealed class FoodCookingsSkeletonAnim : BaseFarmComponent, ICookingListener
{
    public List<FoodCooking> FoodCookings { get; init; } = [];
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleSkeletonAnimName { get; init; }
    [AnimationName(nameof(Animation))] public required string WorkingSkeletonAnimName { get; init; }

    /// <summary>While something is done.</summary>
    [AnimationName(nameof(Animation))] public required string IdleCookedSkeletonAnimName { get; init; }

    void ICookingListener.OnCookingStageChanged(CookingStage stage) => Show();

    protected override void InitInternal(Level level)
    {
        foreach (FoodCooking cooking in FoodCookings)
        {
            cooking.Init(level);
            cooking.AddCookingListener(this);
        }
        Show();
    }

    private void Show()
    {
        string animation = IdleSkeletonAnimName;
        if (FoodCookings.Exists(static cooking => cooking.CurCookingStage == CookingStage.Ready)) animation = IdleCookedSkeletonAnimName;
        else if (FoodCookings.Exists(static cooking => cooking.IsWorking)) animation = WorkingSkeletonAnimName;
        if (Animation.Player.Current?.Name != animation) Animation.Player.Play(animation, loop: true);
    }
}

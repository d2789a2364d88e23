namespace Tillory.Behaviour.Gameplay;

/// <summary>A basket that goes into the water when one of its two machines begins, and hangs full above it as long as one has something to give.</summary>
public sealed class LakehouseFarmMusselPatch : BaseFarmComponent, ICookingListener
{
    public required FigureView Animation { get; init; }
    [NotNull(checkTemplate: false)] public required FoodCooking FirstFoodCooking { get; init; }
    [NotNull(checkTemplate: false)] public required FoodCooking SecondFoodCooking { get; init; }
    [AnimationName(nameof(Animation))] public required string WorkingSkeletonAnimName { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleSkeletonAnimName { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleCookedSkeletonAnimName { get; init; }

    private bool IsReady => FirstFoodCooking.CurCookingStage == CookingStage.Ready || SecondFoodCooking.CurCookingStage == CookingStage.Ready;

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        string? shown = Animation.Player.Current?.Name;
        if (IsReady)
        {
            if (shown != IdleCookedSkeletonAnimName) Animation.Player.Play(IdleCookedSkeletonAnimName, loop: true);
        }
        else if (stage == CookingStage.Cooking)
        {
            if (shown == WorkingSkeletonAnimName || shown == IdleCookedSkeletonAnimName) return;
            Animation.Player.Play(WorkingSkeletonAnimName);
            Animation.Player.Queue(IdleSkeletonAnimName, loop: true);
        }
        else if (!FirstFoodCooking.IsWorking && !SecondFoodCooking.IsWorking)
        {
            Animation.Player.Play(IdleSkeletonAnimName, loop: true);
        }
    }

    protected override void InitInternal(Level level)
    {
        Animation.Player.Play(IdleSkeletonAnimName, loop: true);
        Follow(FirstFoodCooking, level);
        Follow(SecondFoodCooking, level);
    }

    private void Follow(FoodCooking cooking, Level level)
    {
        cooking.Init(level);
        cooking.AddCookingListener(this);
    }
}

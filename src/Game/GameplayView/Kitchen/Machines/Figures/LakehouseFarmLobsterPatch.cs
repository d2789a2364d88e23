namespace Tillory.Behaviour.Gameplay;

/// <summary>Somebody who looks out of a basket, and dives whenever one of its two machines begins.</summary>
public sealed class LakehouseFarmLobsterPatch : BaseFarmComponent, ICookingListener
{
    public required FigureView Animation { get; init; }
    [NotNull(checkTemplate: false)] public required FoodCooking FirstFoodCooking { get; init; }
    [NotNull(checkTemplate: false)] public required FoodCooking SecondFoodCooking { get; init; }
    [AnimationName(nameof(Animation))] public required string WorkingSkeletonAnimName { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleSkeletonAnimName { get; init; }

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        if (stage != CookingStage.Cooking || Animation.Player.Current?.Name == WorkingSkeletonAnimName) return;
        Animation.Player.Play(WorkingSkeletonAnimName);
        Animation.Player.Queue(IdleSkeletonAnimName, loop: true);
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

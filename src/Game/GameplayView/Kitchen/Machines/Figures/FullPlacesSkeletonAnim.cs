namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that looks different while something lies at its machine.</summary>
public sealed class FullPlacesSkeletonAnim : BaseCookingSkeletonAnim
{
    private CookingSkeletonAnimDesc? _shown;

    [NotNull(checkTemplate: false)] public required FoodPlace FullPlace { get; init; }
    public required Looks Full { get; init; }
    public required Looks Free { get; init; }

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs =>
        Full.All.Concat(Free.All).Append(Full.IdleAnim).Append(Free.IdleAnim).OfType<CookingSkeletonAnimDesc>();

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        Listen(FullPlace.OnDishPlaced, _ => OnPlaceChanged());
        Listen(FullPlace.OnPlaceFreed, OnPlaceChanged);
    }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName) => _shown = Find(stage);

    private CookingSkeletonAnimDesc? Find(CookingStage stage)
    {
        Looks looks = FullPlace.IsFree ? Free : Full;
        return stage == CookingStage.Idle ? looks.IdleAnim : looks.GetAnimDesc(stage);
    }

    private void OnPlaceChanged()
    {
        if (Find(FoodCooking.CurCookingStage) != _shown) OnCookingStageChanged(FoodCooking.CurCookingStage, isInit: false);
    }

    public sealed class Looks : BaseAnimContainer<CookingSkeletonAnimDesc>
    {
        public CookingSkeletonAnimDesc? IdleAnim { get; init; }
    }
}

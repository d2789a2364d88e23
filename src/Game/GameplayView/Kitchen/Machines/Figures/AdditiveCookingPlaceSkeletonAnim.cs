/*
 * Chooses the figure's animations by what is being cooked and the dish it is cooked onto. The base
 * class asks FindNextAnimDesc at each stage change and plays the answer; Fits compares each entry
 * with the additive, its current level and the machine's base dish.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that works differently for each dish that something is cooked onto.</summary>
public sealed class AdditiveCookingPlaceSkeletonAnim : BaseCookingSkeletonAnim
{
    private DishHelper _dishHelper = null!;

    public required AdditiveCookingPlace AdditiveCookingPlace { get; init; }

    /// <summary>The first that fits counts.</summary>
    public List<DishAnim> DishAnims { get; init; } = [];

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => DishAnims.SelectMany(static anim => anim.All);

    protected override void InitSpecific(Level level)
    {
        // Sets LevelInfoProvider, which Fits reads.
        base.InitSpecific(level);
        _dishHelper = level.DishHelper;
    }

    /// <summary>
    /// The entries hold no idle animation, and GetAnimDesc would log an error for that stage, so
    /// idling takes the fallback. If no entry fits, the result is null and the figure is hidden.
    /// </summary>
    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName) =>
        stage == CookingStage.Idle ? GetFallbackAnim() : DishAnims.Find(anim => Fits(anim, foodName))?.GetAnimDesc(stage);

    /// <summary>
    /// One matching dish set is enough, but an entry with an empty DishSets never fits.
    /// </summary>
    private bool Fits(DishAnim anim, string additive) =>
        anim.CookingAdditivePair.FoodName == additive && anim.CookingAdditivePair.Level == LevelInfoProvider.GetCurFoodLevel(additive)
        && anim.DishSets.Exists(set => _dishHelper.DishMatches(set.BaseFoodPair, set.AdditivePairs, AdditiveCookingPlace.BaseDish, ignoreFoodLock: false));

    public sealed class DishAnim : BaseAnimContainer<CookingSkeletonAnimDesc>
    {
        /// <summary>What is cooked.</summary>
        public required FoodLevelPair CookingAdditivePair { get; init; }

        /// <summary>What it is cooked onto: one of these.</summary>
        public List<DishSet> DishSets { get; init; } = [];
    }

    public sealed class DishSet
    {
        public required FoodLevelPair BaseFoodPair { get; init; }
        public List<FoodLevelPair> AdditivePairs { get; init; } = [];
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what lies at a place as a figure that comes, lives and goes: another one for each stage of a food, and for how good that is.</summary>
public sealed class FoodPlacePresenterAnim : BaseFarmComponent
{
    private ICurLevelInfoProvider _level = null!;
    private FoodLevelStageAnim? _curAnim;

    public required FoodPlace FoodPlace { get; init; }
    public required FigureView Animation { get; init; }

    /// <summary>Hidden while there is nothing to show.</summary>
    public required Node Root { get; init; }

    /// <summary>A food that is not named shows nothing.</summary>
    [NotNullOrEmptyCollection] public List<FoodAnim> FoodAnims { get; init; } = [];

    public override void CheckDescription()
    {
        foreach (FoodLevelAnim level in FoodAnims.SelectMany(static food => food.LevelAnims))
            if (!level.All.Any() || !level.All.All(IsRight)) Log.TraceError(FarmLogTag.Behaviour, this, "FoodPlacePresenterAnim: wrong description");

        bool IsRight(FoodLevelStageAnim anim) =>
            anim.IsValid && anim.Names.All(name => (anim.AnimationAsset ?? Animation.Figure)?.FindAnimation(name) != null);
    }

    protected override void InitInternal(Level level)
    {
        _level = level.CurLevelInfoProvider;
        Root.Active = false;
        Listen(FoodPlace.OnDishPlaced, Show);
        Listen(FoodPlace.OnPlaceFreed, () => Show(null));
        Show(FoodPlace.CurFood);
    }

    /// <summary>What was there goes first, unless something else comes between.</summary>
    private void Show(Dish? dish)
    {
        FoodLevelStageAnim? next = dish == null ? null : FindAnim(dish);
        if (_curAnim is { OutTransitionAnimationName.Length: > 0 } last) Animation.Player.Play(last.OutTransitionAnimationName).Completed += () => Begin(next);
        else Begin(next);
    }

    private void Begin(FoodLevelStageAnim? anim)
    {
        _curAnim = anim;
        Root.Active = anim != null;
        FigurePlayer player = Animation.Player;
        player.Clear();
        if (anim == null) return;
        if (anim.AnimationAsset != null) Animation.Figure = anim.AnimationAsset;
        if (anim.Skin.Length > 0) player.Skin = anim.Skin;
        if (anim.InTransitionAnimationName.Length > 0) player.Play(anim.InTransitionAnimationName).Completed += () => Live(anim);
        else Live(anim);
    }

    /// <summary>Without a main animation the figure stays as it came.</summary>
    private void Live(FoodLevelStageAnim anim)
    {
        if (anim.MainAnimationNames.Count == 0) return;
        Animation.Player.PlayRound(anim.MainAnimationNames);
        if (anim.RandomizeOnMainStart && Animation.Player.Current is { } entry) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    private FoodLevelStageAnim? FindAnim(Dish dish)
    {
        if (FoodAnims.Find(food => food.FoodName == dish.BaseFoodName) is not { } found) return null;
        int level = Math.Clamp(_level.GetCurFoodLevel(dish.BaseFoodName), 0, found.LevelAnims.Count - 1);
        return found.LevelAnims[level].Find(dish.BaseFoodStage);
    }

    public sealed class FoodAnim
    {
        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary>For each level of the food, from 0 on. The last one also stands for those beyond.</summary>
        [NotNullOrEmptyCollection] public List<FoodLevelAnim> LevelAnims { get; init; } = [];
    }

    /// <summary>A stage that is not named shows nothing.</summary>
    public sealed class FoodLevelAnim
    {
        public FoodLevelStageAnim? RawAnim { get; init; }
        public FoodLevelStageAnim? ReadyAnim { get; init; }
        public FoodLevelStageAnim? PerishedAnim { get; init; }

        public IEnumerable<FoodLevelStageAnim> All => new[] { RawAnim, ReadyAnim, PerishedAnim }.OfType<FoodLevelStageAnim>();

        public FoodLevelStageAnim? Find(FoodStage stage) => stage switch
        {
            FoodStage.Raw => RawAnim,
            FoodStage.Ready => ReadyAnim,
            FoodStage.Overcooked => PerishedAnim,
            _ => null,
        };
    }

    public sealed class FoodLevelStageAnim
    {
        /// <summary>Another figure than the one that is there.</summary>
        public FigureData? AnimationAsset { get; init; }

        public string Skin { get; init; } = "";
        public string InTransitionAnimationName { get; init; } = "";

        /// <summary>Several take turns.</summary>
        public List<string> MainAnimationNames { get; init; } = [];

        public string OutTransitionAnimationName { get; init; } = "";

        /// <summary>Several of a kind do not move in step.</summary>
        public bool RandomizeOnMainStart { get; init; }

        public bool IsValid => InTransitionAnimationName.Length > 0 || MainAnimationNames.Count > 0;

        public IEnumerable<string> Names =>
            new[] { InTransitionAnimationName, OutTransitionAnimationName }.Concat(MainAnimationNames).Where(static name => name.Length > 0);
    }
}

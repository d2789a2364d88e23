namespace Tillory.Behaviour.Gameplay;

/// <summary>Some foods are alive while the conveyor carries them, and behave differently when it stands still.</summary>
public sealed class FoodConveyorPlatformAnimView : BaseFarmComponent
{
    private FoodConveyor _conveyor = null!;
    private ICurLevelInfoProvider _level = null!;
    private StateAnim? _curStateAnim;

    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)] public FoodConveyorPlatform Platform { get => field ??= Node.GetAbove<FoodConveyorPlatform>()!; init; }

    public required FigureView Animation { get; init; }
    public List<FoodAnim> FoodAnims { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        _level = level.CurLevelInfoProvider;
        _conveyor = Node.GetAbove<FoodConveyor>()!;
        Listen(Platform.OnFoodNameChanged, UpdateAnim);
        Listen(_conveyor.OnCurStateChanged, state =>
        {
            // What stays where it is while others move up goes on as before.
            if (state == FoodConveyor.State.Stationary || Platform.IsMoving) UpdateAnim();
        });
        UpdateAnim();
    }

    private void UpdateAnim()
    {
        StateAnim? anim = FindStateAnim(Platform.FoodName);
        Animation.Node.Active = anim != null;
        if (anim == _curStateAnim) return;
        _curStateAnim = anim;
        if (anim == null) return;
        Animation.Figure = anim.AnimationAsset;
        Animation.Player.Skin = anim.Skin;
        int first = anim.RandomMainAnimStart ? Chance.Looks.Next(anim.MainAnimationNames.Count) : 0;
        Animation.Player.PlayRound([.. anim.MainAnimationNames[first..], .. anim.MainAnimationNames[..first]]);
        if (anim.RandomMainAnimStart && Animation.Player.Current is { } entry) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    private StateAnim? FindStateAnim(string food)
    {
        int level = _level.GetCurFoodLevel(food);
        FoodAnim? found = FoodAnims.Find(anim => anim.FoodName == food && anim.FoodLevel == level);
        if (found == null && FoodAnims.Exists(anim => anim.FoodName == food))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't find FoodAnim for food '{0}'", food);
        return _conveyor.CurState == FoodConveyor.State.Moving ? found?.MovingAnim : found?.StationaryAnim;
    }

    /// <summary>A food that is not named is a plain dish.</summary>
    public sealed class FoodAnim
    {
        [FarmFoodName] public required string FoodName { get; init; }
        public int FoodLevel { get; init; }
        public StateAnim? StationaryAnim { get; init; }
        public StateAnim? MovingAnim { get; init; }
    }

    public sealed class StateAnim
    {
        public required FigureData AnimationAsset { get; init; }
        [SkinName(nameof(AnimationAsset))] public string Skin { get; init; } = "";

        /// <summary>Several take turns.</summary>
        [AnimationName(nameof(AnimationAsset)), NotNullOrEmptyCollection] public List<string> MainAnimationNames { get; init; } = [];

        /// <summary>Begins with any of them, and anywhere in it: several bees do not fly in step.</summary>
        public bool RandomMainAnimStart { get; init; }
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Steam, smoke and sparks of a machine, which change while it works: each stage has a playback that takes as long as the stage.</summary>
public sealed class FoodCookingParticleSystemView : BaseFoodCookingView, IUpdate
{
    private FarmPauseManager? _pauseManager;
    private ICurLevelInfoProvider _level = null!;

    /// <summary>The one on this object, unless another is named.</summary>
    public ParticleSystemController ParticleSystemController { get => field ??= Get<ParticleSystemController>()!; init; }

    /// <summary>In every stage for which there is nothing else.</summary>
    public ParticleSystemAnimDesc IdleEntry { get; init; } = new() { Play = false };

    /// <summary>Whatever the machine makes.</summary>
    public FoodLevelEntry? AnyFoodEntry { get; init; }

    /// <summary>For each food that the machine makes, unless it is all the same.</summary>
    public List<FoodEntry> Foods { get; init; } = [];

    public override void CheckDescription()
    {
        if (AnyFoodEntry == null == (Foods.Count == 0)) Log.TraceError(FarmLogTag.Behaviour, this, "FoodCookingParticleSystemView: wrong description");
    }

    void IUpdate.Update()
    {
        if (_pauseManager != null) ParticleSystemController.UpdateAnim(_pauseManager.CurDeltaTime);
    }

    protected override void InitSpecific(Level level)
    {
        _pauseManager = level.PauseManager;
        _level = level.CurLevelInfoProvider;
        Listen(level.FarmManager.OnLoseBoosterUsed, limit =>
        {
            if (limit == LevelLimitType.NoBurn) Show(FoodCooking.CurCookingStage);
        });
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit) => Show(stage);

    private void Show(CookingStage stage) =>
        ParticleSystemController.SetAnim((stage == CookingStage.Idle ? null : FindEntry()?.Find(stage)) ?? IdleEntry, FoodCooking.Interval);

    private FoodLevelEntry? FindEntry()
    {
        string food = FoodCooking.CurFoodName;
        if (AnyFoodEntry != null) return AnyFoodEntry;
        if (Foods.Find(entry => entry.FoodName == food) is { } found) return found.Levels[Math.Clamp(_level.GetCurFoodLevel(food), 0, found.Levels.Count - 1)];
        Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't find entry for food '{0}'", food);
        return null;
    }

    public sealed class FoodLevelEntry
    {
        public ParticleSystemAnimDesc? CookingEntry { get; init; }
        public ParticleSystemAnimDesc? ReadyEntry { get; init; }
        public ParticleSystemAnimDesc? OvercookingEntry { get; init; }
        public ParticleSystemAnimDesc? PerishedEntry { get; init; }

        public ParticleSystemAnimDesc? Find(CookingStage stage) => stage switch
        {
            CookingStage.Cooking => CookingEntry,
            CookingStage.Ready => ReadyEntry,
            CookingStage.Overcooking => OvercookingEntry,
            CookingStage.Perished => PerishedEntry,
            _ => null,
        };
    }

    public sealed class FoodEntry
    {
        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary>For each level of the food, from 0 on. The last one also stands for those beyond.</summary>
        [NotNullOrEmptyCollection] public List<FoodLevelEntry> Levels { get; init; } = [];
    }
}

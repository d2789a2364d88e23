namespace Tillory.Behaviour.Gameplay;

/// <summary>Objects that are seen during parts of a machine's work, for each food and level: coals that begin to glow, a pot that boils over.</summary>
public sealed class ComplexFoodCookingView : BaseFoodCookingView
{
    private readonly Dictionary<string, Level> _foodToLevel = [];
    private Level? _shown;

    /// <summary>Seen while nothing is in the machine.</summary>
    public List<Node> IdleObjects { get; init; } = [];

    public List<FoodEntry> Foods { get; init; } = [];

    public override void OnCookingProgressChanged(float progress)
    {
        foreach (ProgressEntry entry in _shown?.EntriesOf(FoodCooking.CurCookingStage) ?? [])
            foreach (Node node in entry.SceneObjects) node.Active = entry.Matches(progress);
    }

    protected override void InitSpecific(Gameplay.Level level)
    {
        foreach (FoodEntry food in Foods)
        {
            foreach (Level look in food.Levels) look.Show([]);
            int foodLevel = level.CurLevelInfoProvider.GetCurFoodLevel(food.DependentFoodName.Length > 0 ? food.DependentFoodName : food.FoodName);
            if (foodLevel >= 0) _foodToLevel[food.FoodName] = food.Levels[Math.Min(foodLevel, food.Levels.Count - 1)];
        }
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        Level? next = stage == CookingStage.Idle ? null : Find(FoodCooking.CurFoodName);
        if (next != _shown) _shown?.Show([]);
        _shown = next;
        foreach (Node node in IdleObjects) node.Active = next == null;
        next?.Show(next.ObjectsOf(stage));
    }

    private Level? Find(string food)
    {
        if (_foodToLevel.TryGetValue(food, out Level? level)) return level;
        if (food.Length == 0) Log.TraceError(FarmLogTag.Behaviour, this, "Food name is null or empty");
        else Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unknown food name '{0}'", food);
        return null;
    }

    public sealed class FoodEntry
    {
        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary>The food whose level counts, if that is another one.</summary>
        [FarmFoodName] public string DependentFoodName { get; init; } = "";

        /// <summary>For each level of the food, from 0 on. The last one also stands for those beyond.</summary>
        [NotNullOrEmptyCollection] public List<Level> Levels { get; init; } = [];
    }

    public sealed class Level
    {
        public List<ProgressEntry> Cooking { get; init; } = [];
        public List<Node> ReadyObjects { get; init; } = [];
        public List<ProgressEntry> Overcooking { get; init; } = [];
        public List<Node> PerishedObjects { get; init; } = [];

        public List<ProgressEntry> EntriesOf(CookingStage stage) => stage switch
        {
            CookingStage.Cooking => Cooking,
            CookingStage.Overcooking => Overcooking,
            _ => [],
        };

        /// <summary>What is seen when a stage begins.</summary>
        public List<Node> ObjectsOf(CookingStage stage) => stage switch
        {
            CookingStage.Ready => ReadyObjects,
            CookingStage.Perished => PerishedObjects,
            _ => [.. EntriesOf(stage).Where(static entry => entry.Matches(0)).SelectMany(static entry => entry.SceneObjects)],
        };

        /// <summary>Hides all others. What is seen already goes on as it was.</summary>
        public void Show(List<Node> objects)
        {
            foreach (Node node in Cooking.Concat(Overcooking).SelectMany(static entry => entry.SceneObjects).Concat(ReadyObjects).Concat(PerishedObjects))
                node.Active = objects.Contains(node);
        }
    }

    /// <summary>What is seen during a part of a stage, from 0 to 1.</summary>
    public sealed class ProgressEntry
    {
        public List<Node> SceneObjects { get; init; } = [];
        public float MinProgress { get; init; }
        public float MaxProgress { get; init; } = 1;

        public bool Matches(float progress) => progress <= MaxProgress && (progress > MinProgress || progress == 0 && MinProgress == 0);
    }
}

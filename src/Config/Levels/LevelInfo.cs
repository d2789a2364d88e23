namespace Tillory.Core.Config;

/// <summary>A level: who comes, what they want, and what it takes to win.</summary>
public sealed class LevelInfo : IParseableConfig
{
    /// <summary>The level's place in its farm, counted from 0.</summary>
    [SequenceIndex, ConfigValue("index"), ConfigAccess(AccessRules.Transient)] public int Index { get; private set; }

    /// <summary>The level ends with its <see cref="Time"/>, not with its last customer.</summary>
    [ConfigValue("timer")] public bool Timer { get; private set; }

    [ConfigValue("time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta Time { get; private set; }

    /// <summary>The number of customers. Below 1 there are as many as <see cref="Orders"/>.</summary>
    [ConfigValue("visitors"), Optional, AtLeast(1)] public int Visitors { get; private set; }

    /// <summary>A customer's patience.</summary>
    [ConfigValue("wait", Format = TimeDeltaFormat.Complex)] public TimeDelta Wait { get; private set; }

    /// <summary>From one customer to the next.</summary>
    [ConfigValue("spawn", Format = TimeDeltaFormat.Complex)] public TimeDelta Spawn { get; private set; }

    /// <summary>The same while nobody is there to be served. Zero: nobody comes sooner for that.</summary>
    [ConfigValue("quiet_spawn", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta QuietSpawn { get; private set; }

    [ConfigValue("difficulty_grade"), Optional] public LevelDifficultyGrade DifficultyGrade { get; private set; }

    /// <summary>The player may get a booster for watching an ad.</summary>
    [ConfigValue("ad_booster")] public bool HasAdBooster { get; private set; }

    [ConfigValue("target")] public LevelTargetInfo TargetInfo { get; private set; } = new();

    /// <summary>Comes on top of what the player earns in the level.</summary>
    [ConfigValue("reward"), Optional] public RewardInfo LevelRewardInfo { get; private set; } = new();

    [ConfigValue("limit", ParentName = "limits"), Optional] public List<LevelLimitType> Limits { get; private set; } = [];

    /// <summary>In the order of the customers. They begin anew after the last.</summary>
    [ConfigValue("order", ParentName = "orders")] public List<LevelOrderInfo> Orders { get; private set; } = [];

    public LevelType Type => Timer ? LevelType.Time : LevelType.Visitors;
}

public sealed class LevelTargetInfo : IParseableConfig
{
    [ConfigValue("type")] public LevelTarget Type { get; private set; }
    [ConfigValue("count"), AtLeast(1)] public int Count { get; private set; } = int.MinValue;
}

/// <summary>One customer's order.</summary>
public sealed class LevelOrderInfo : IParseableConfig
{
    [ConfigValue("type"), ConfigAccess(AccessRules.Transient)] public FarmVisitorType VisitorType { get; private set; }
    [ConfigValue("food"), CustomRange(1, 3)] public List<LevelOrderFoodInfo> Foods { get; private set; } = [];
}

public sealed class LevelOrderFoodInfo : IParseableConfig
{
    /// <summary>A food or a dish.</summary>
    [ConfigValue("name")] public string BaseFoodName { get; private set; } = "";
}

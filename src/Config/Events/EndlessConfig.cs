namespace Tillory.Core.Config;

/// <summary>The event after the last level: suns from endless levels fill one pumpkin after the other, stage by stage, with a reward for each stage.</summary>
[Unique("farms/farm", "@value")]
public sealed class EndlessConfig : BaseFarmConfig
{
    [ConfigValue("common")] public EndlessCommonInfo CommonInfo { get; private set; } = new();

    /// <summary>For having taken part, when the event is over.</summary>
    [ConfigValue("finish_reward")] public RewardInfo FinishReward { get; private set; } = new();

    /// <summary>The farms that take turns, each at most once.</summary>
    [ConfigValue("farm", ParentName = "farms")] public List<string> FarmNames { get; private set; } = [];

    [ConfigValue("stage", ParentName = "stages")] public List<EndlessStageInfo> StageInfos { get; private set; } = [];

    /// <summary>In the order in which they are offered. They begin anew after the last.</summary>
    [ConfigValue("pumpkin", ParentName = "pumpkins")] public List<EndlessPumpkinInfo> PumpkinInfos { get; private set; } = [];
}

public sealed class EndlessCommonInfo : IParseableConfig
{
    [ConfigValue("suns_per_level"), AtLeast(1)] public int SunsPerLevel { get; private set; }

    /// <summary>Each pumpkin needs so many times the suns of the one before.</summary>
    [ConfigValue("stages_finish_mult"), AtLeast(1)] public float StagesFinishMult { get; private set; }

    /// <summary>The event does not start when so little is left of it.</summary>
    [ConfigValue("time_to_not_start_event", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta TimeToNotStartEvent { get; private set; }

    /// <summary>The player sees the time that is left from here on.</summary>
    [ConfigValue("time_to_show_timer", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta TimeToShowTimer { get; private set; }

    [ConfigValue("event_end_date"), Optional] public DateTime EventEndDate { get; private set; } = DateTime.MaxValue;
}

public sealed class EndlessStageInfo : IParseableConfig
{
    /// <summary>Counted from the beginning of the pumpkin.</summary>
    [ConfigValue("suns"), AtLeast(1)] public int Suns { get; private set; }
}

public sealed class EndlessPumpkinInfo : IParseableConfig
{
    /// <summary>One for each stage.</summary>
    [ConfigValue("reward")] public List<RewardInfo> RewardInfos { get; private set; } = [];
}

namespace Tillory.Core.Config;

/// <summary>Ads that come by themselves after a level.</summary>
public sealed class AfterLevelAdvertisementInfo : IParseableConfig
{
    /// <summary>Counted over all farms.</summary>
    [ConfigValue("start_level")] public int StartLevelIndex { get; private set; }

    /// <summary>Before the game has been on the device for so long, there are none.</summary>
    [ConfigValue("start_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta StartTime { get; private set; }

    /// <summary>The levels between two of them.</summary>
    [ConfigValue("step_count")] public int StepCount { get; private set; }
}

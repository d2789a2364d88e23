namespace Tillory.Core.Config;

/// <summary>How lives are spent and come back.</summary>
public sealed class LivesInfo : IParseableConfig
{
    [ConfigValue("max_lives"), AtLeast(1)] public int MaxLives { get; private set; }

    /// <summary>The wait for the next <see cref="AddLiveAmount"/> lives.</summary>
    [ConfigValue("add_live_time", Format = TimeDeltaFormat.Complex)] public TimeDelta AddLiveTime { get; private set; }

    [ConfigValue("add_live_amount"), AtLeast(1)] public int AddLiveAmount { get; private set; }
    [ConfigValue("level_start_cost"), AtLeast(1)] public int LevelStartCost { get; private set; }

    /// <summary>For all lives at once.</summary>
    [ConfigValue("restore_lives_price"), AtLeast(1)] public int RestoreLivesPrice { get; private set; }

    [ConfigValue("lives_restore_by_ad"), Optional, AtLeast(1)] public int LivesRestoreByAd { get; private set; } = 2;
}

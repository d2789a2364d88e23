namespace Tillory.Core.Config;

/// <summary>When the player may be notified, and of what.</summary>
public sealed class NotificationsInfo : IParseableConfig
{
    /// <summary>The first hour of the day in which nobody sleeps.</summary>
    [ConfigValue("min_time_local_hours"), Optional, CustomRange(0, 23)] public int MinNotificationHour { get; private set; } = 9;

    /// <summary>The last such hour.</summary>
    [ConfigValue("max_time_local_hours"), Optional, CustomRange(0, 23)] public int MaxNotificationHour { get; private set; } = 21;

    /// <summary>With fewer lives than this, the next one is worth a notification.</summary>
    [ConfigValue("lives_small_trigger"), Optional] public int LivesSmallTrigger { get; private set; } = 2;

    /// <summary>With at most this many lives, it is worth one when all are back.</summary>
    [ConfigValue("lives_big_trigger"), Optional] public int LivesBigTrigger { get; private set; } = 5;
}

namespace Tillory.Core.Config;

/// <summary>One test. Some digits of the player's id, the cohort, decide on the group.</summary>
public sealed class ABTestInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("enabled")] public bool Enabled { get; private set; }

    /// <summary>Whoever is already past this level, counted over all farms, does not join.</summary>
    [ConfigValue("max_user_level"), Optional] public int MaxUserLevel { get; private set; } = int.MaxValue;

    /// <summary>The place of the cohort in the id. Negative for its end.</summary>
    [ConfigValue("start_digit"), Optional, CustomRange(-1, 31)] public int StartDigit { get; private set; } = -1;

    [ConfigValue("length"), Optional, CustomRange(1, 7)] public int Length { get; private set; } = 1;

    /// <summary>Without a start the test runs at any time.</summary>
    [ConfigValue("start_time"), Optional] public DateTime StartTime { get; private set; }

    [ConfigValue("end_time"), Optional] public DateTime EndTime { get; private set; }

    [ConfigValue("group")] public List<ABTestGroupInfo> Groups { get; private set; } = [];

    public bool IsRunningAt(DateTime time) => !IsSet(StartTime) || (time > StartTime && (!IsSet(EndTime) || time < EndTime));

    private static bool IsSet(DateTime time) => time > TimeUtils.GetOriginTime();
}

/// <summary>A group of a test. Its name is not used by any other test.</summary>
public sealed class ABTestGroupInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The first cohort of the group, in hexadecimal digits.</summary>
    [ConfigValue("cohort_min_value"), CustomValue("Cohort")] public string CohortMinValue { get; private set; } = "";

    /// <summary>The last one.</summary>
    [ConfigValue("cohort_max_value"), CustomValue("Cohort")] public string CohortMaxValue { get; private set; } = "";
}

namespace Tillory.Core.Config;

/// <summary>What players get after an update, by the version that they had before.</summary>
public sealed class UpdateInfo : IParseableConfig
{
    [ConfigValue("segment", ParentName = "segments"), AtLeast(0)] public List<UpdateSegmentInfo> SegmentInfos { get; private set; } = [];
    [ConfigValue("reward", ParentName = "rewards"), AtLeast(0)] public List<UpdateRewardInfo> RewardInfos { get; private set; } = [];
}

/// <summary>The players who come from one of these versions. Versions are written as "0.35.0".</summary>
public sealed class UpdateSegmentInfo : IParseableConfig
{
    [ConfigValue("min_version"), CustomValue("Version")] public string MinVersion { get; private set; } = "";
    [ConfigValue("max_version"), CustomValue("Version")] public string MaxVersion { get; private set; } = "";
    [ConfigValue("cohort"), CustomValue("Text")] public string Cohort { get; private set; } = "";
}

public sealed class UpdateRewardInfo : IParseableConfig
{
    [ConfigValue("cohort"), CustomValue("Text")] public string Cohort { get; private set; } = "";
    [ConfigValue("reward", StoredInParent = true)] public RewardInfo RewardInfo { get; private set; } = new();
}

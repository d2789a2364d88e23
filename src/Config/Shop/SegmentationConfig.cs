namespace Tillory.Core.Config;

/// <summary>The segments of players that offers are made for.</summary>
[Unique("segment", "@name")]
public sealed class SegmentationConfig : BaseFarmConfig
{
    [ConfigValue("segment"), Optional] public List<SegmentInfo> SegmentInfos { get; private set; } = [];
}

/// <summary>The players for whom every one of the conditions holds.</summary>
public sealed class SegmentInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("condition"), Optional] public List<SegmentConditionInfo> ConditionInfos { get; private set; } = [];
}

public sealed class SegmentConditionInfo : IParseableConfig
{
    [ConfigValue("parameter"), CustomValue("Text")] public SegmentConditionParameterType ParameterType { get; private set; }
    [ConfigValue("check"), Optional, CustomValue("Text")] public SegmentConditionCheckType CheckType { get; private set; }

    /// <summary>One value; for texts also several with commas between them.</summary>
    [ConfigValue("test_value"), CustomValue("Text")] public string TestValueRaw { get; private set; } = "";
}

namespace Tillory.Core.Config;

/// <summary>The price for finishing a building at once.</summary>
public sealed class MetaBuildingSkipInfo : IParseableConfig
{
    /// <summary>The shortest wait first.</summary>
    [ConfigValue("step"), Optional] public List<MetaBuildingSkipStepInfo> StepInfos { get; private set; } = [];

    /// <summary>For every longer wait.</summary>
    [ConfigValue("last_step")] public MetaBuildingSkipLastStepInfo LastStepInfo { get; private set; } = new();

    public int GetPrice(TimeDelta timeLeft) => StepInfos.Find(step => step.Time.Span > timeLeft.Span)?.Soft ?? LastStepInfo.Soft;
}

public sealed class MetaBuildingSkipStepInfo : IParseableConfig
{
    /// <summary>The price holds while less than this is left.</summary>
    [ConfigValue("end_time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("soft")] public int Soft { get; private set; }
}

public sealed class MetaBuildingSkipLastStepInfo : IParseableConfig
{
    [ConfigValue("soft")] public int Soft { get; private set; }
}

namespace Tillory.Common;

/// <summary>A time in which the player may use a booster without end.</summary>
public sealed record RewardUnlimitedBoosterInfo : IParseableConfig, XmlNodeSerializable<RewardUnlimitedBoosterInfo>, IRewardPart<RewardUnlimitedBoosterInfo>
{
    [ConfigValue("type")]
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;

    [ConfigValue("time", Format = TimeDeltaFormat.Complex)]
    public TimeDelta Time { get; set; }

    public override string ToString() => $"{Time.Pretty} Unlimited{BoosterType}";

    bool IRewardPart<RewardUnlimitedBoosterInfo>.IsSameThing(RewardUnlimitedBoosterInfo other) => BoosterType == other.BoosterType;

    RewardUnlimitedBoosterInfo IRewardPart<RewardUnlimitedBoosterInfo>.Plus(RewardUnlimitedBoosterInfo other) => this with { Time = Time + other.Time };

    RewardUnlimitedBoosterInfo IRewardPart<RewardUnlimitedBoosterInfo>.Times(int factor) => this with { Time = factor == 1 ? Time : Time * factor };
}

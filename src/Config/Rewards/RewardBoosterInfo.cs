namespace Tillory.Common;

/// <summary>Boosters that the player gets.</summary>
public sealed record RewardBoosterInfo : IParseableConfig, XmlNodeSerializable<RewardBoosterInfo>, IRewardPart<RewardBoosterInfo>
{
    [ConfigValue("type")]
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {BoosterType}";

    bool IRewardPart<RewardBoosterInfo>.IsSameThing(RewardBoosterInfo other) => BoosterType == other.BoosterType;

    RewardBoosterInfo IRewardPart<RewardBoosterInfo>.Plus(RewardBoosterInfo other) => this with { Amount = Amount + other.Amount };

    RewardBoosterInfo IRewardPart<RewardBoosterInfo>.Times(int factor) => this with { Amount = Amount * factor };
}

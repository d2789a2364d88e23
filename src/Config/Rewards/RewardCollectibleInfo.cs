namespace Tillory.Common;

/// <summary>Building materials that the player gets.</summary>
public sealed record RewardCollectibleInfo : IParseableConfig, XmlNodeSerializable<RewardCollectibleInfo>, IRewardPart<RewardCollectibleInfo>
{
    [ConfigValue("type")]
    public CollectibleType CollectibleType { get; set; }

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {CollectibleType}";

    bool IRewardPart<RewardCollectibleInfo>.IsSameThing(RewardCollectibleInfo other) => CollectibleType == other.CollectibleType;

    RewardCollectibleInfo IRewardPart<RewardCollectibleInfo>.Plus(RewardCollectibleInfo other) => this with { Amount = Amount + other.Amount };

    RewardCollectibleInfo IRewardPart<RewardCollectibleInfo>.Times(int factor) => this with { Amount = Amount * factor };
}

namespace Tillory.Common;

/// <summary>Things for the town that the player gets.</summary>
public sealed record RewardMetaObjectInfo : IParseableConfig, XmlNodeSerializable<RewardMetaObjectInfo>, IRewardPart<RewardMetaObjectInfo>
{
    [ConfigValue("type")]
    public string MetaObjectType { get; set; } = "";

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {MetaObjectType}";

    bool IRewardPart<RewardMetaObjectInfo>.IsSameThing(RewardMetaObjectInfo other) => MetaObjectType == other.MetaObjectType;

    RewardMetaObjectInfo IRewardPart<RewardMetaObjectInfo>.Plus(RewardMetaObjectInfo other) => this with { Amount = Amount + other.Amount };

    RewardMetaObjectInfo IRewardPart<RewardMetaObjectInfo>.Times(int factor) => this with { Amount = Amount * factor };
}

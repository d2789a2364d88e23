using System.Xml;

namespace Tillory.Common;

/// <summary>Things for the town that the player gets.</summary>
public sealed record RewardMetaObjectInfo : IParseableConfig, XmlNodeSerializable<RewardMetaObjectInfo>, IRewardPart<RewardMetaObjectInfo>
{
    [ConfigValue("type")]
    public string MetaObjectType { get; set; } = "";

    [ConfigValue("amount")]
    public int Amount { get; set; }

    public RewardMetaObjectInfo Load(XmlNode node)
    {
        MetaObjectType = node.GetAttrValue("type", "");
        Amount = node.GetAttrValue("amount", 0);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("type", MetaObjectType);
        element.AddAttrValue("amount", Amount);
    }

    public override string ToString() => $"{Amount} {MetaObjectType}";

    bool IRewardPart<RewardMetaObjectInfo>.IsSameThing(RewardMetaObjectInfo other) => MetaObjectType == other.MetaObjectType;

    RewardMetaObjectInfo IRewardPart<RewardMetaObjectInfo>.Plus(RewardMetaObjectInfo other) => this with { Amount = Amount + other.Amount };

    RewardMetaObjectInfo IRewardPart<RewardMetaObjectInfo>.Times(int factor) => this with { Amount = Amount * factor };
}

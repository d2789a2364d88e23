/*
 * Holds an amount of one town object, named by text, and lets RewardInfo add and multiply it
 * through IRewardPart.
 */
namespace Tillory.Common;

/// <summary>Things for the town that the player gets.</summary>
public sealed record RewardMetaObjectInfo : IParseableConfig, XmlNodeSerializable<RewardMetaObjectInfo>, IRewardPart
{
    [ConfigValue("type")]
    public string MetaObjectType { get; set; } = "";

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {MetaObjectType}";

    object IRewardPart.Thing => MetaObjectType;

    long IRewardPart.Quantity => Amount;

    /// <summary>
    /// Gives a changed copy and leaves this entry alone; an amount too big for int stops at
    /// int.MaxValue.
    /// </summary>
    IRewardPart IRewardPart.With(long quantity) => this with { Amount = int.CreateSaturating(quantity) };
}

/*
 * Holds an amount of one building material, and lets RewardInfo add and multiply it through
 * IRewardPart.
 */
namespace Tillory.Common;

/// <summary>Building materials that the player gets.</summary>
public sealed record RewardCollectibleInfo : IParseableConfig, XmlNodeSerializable<RewardCollectibleInfo>, IRewardPart
{
    [ConfigValue("type")]
    public CollectibleType CollectibleType { get; set; }

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {CollectibleType}";

    object IRewardPart.Thing => CollectibleType;

    long IRewardPart.Quantity => Amount;

    /// <summary>
    /// Gives a changed copy and leaves this entry alone; an amount too big for int stops at
    /// int.MaxValue.
    /// </summary>
    IRewardPart IRewardPart.With(long quantity) => this with { Amount = int.CreateSaturating(quantity) };
}

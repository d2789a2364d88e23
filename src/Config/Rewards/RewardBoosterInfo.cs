/*
 * Holds a number of boosters of one type, and lets RewardInfo add and multiply them through
 * IRewardPart.
 */
namespace Tillory.Common;

/// <summary>Boosters that the player gets.</summary>
public sealed record RewardBoosterInfo : IParseableConfig, XmlNodeSerializable<RewardBoosterInfo>, IRewardPart
{
    [ConfigValue("type")]
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;

    [ConfigValue("amount"), AtLeast(1)]
    public int Amount { get; set; }

    public override string ToString() => $"{Amount} {BoosterType}";

    object IRewardPart.Thing => BoosterType;

    long IRewardPart.Quantity => Amount;

    /// <summary>
    /// Gives a changed copy and leaves this entry alone; an amount too big for int stops at
    /// int.MaxValue.
    /// </summary>
    IRewardPart IRewardPart.With(long quantity) => this with { Amount = int.CreateSaturating(quantity) };
}

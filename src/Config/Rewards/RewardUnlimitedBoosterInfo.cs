/*
 * Holds a span of free use for one booster type, and lets RewardInfo add and multiply it through
 * IRewardPart.
 */
namespace Tillory.Common;

/// <summary>A time in which the player may use a booster without end.</summary>
public sealed record RewardUnlimitedBoosterInfo : IParseableConfig, XmlNodeSerializable<RewardUnlimitedBoosterInfo>, IRewardPart
{
    [ConfigValue("type")]
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;

    [ConfigValue("time", Format = TimeDeltaFormat.Complex)]
    public TimeDelta Time { get; set; }

    public override string ToString() => $"{Time.Pretty} Unlimited{BoosterType}";

    object IRewardPart.Thing => BoosterType;

    /// <summary>
    /// Counted in milliseconds, which With turns back into a time, so two entries of one hour add
    /// up to two hours.
    /// </summary>
    long IRewardPart.Quantity => Time.MsLong;

    IRewardPart IRewardPart.With(long quantity) => this with { Time = TimeDelta.FromMsLong(quantity) };
}

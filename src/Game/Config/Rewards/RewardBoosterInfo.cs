namespace Tillory.Common;

public sealed class RewardBoosterInfo
{
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public int Amount { get; set; }
}

using QN.Utils;

namespace Tillory.Common;

public sealed class RewardUnlimitedBoosterInfo
{
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public TimeDelta Time { get; set; }
}

namespace Tillory.Core.Config;

/// <summary>Several things that are sold together.</summary>
public abstract class BaseBundleInfo : BaseProductInfo
{
    [ConfigValue("soft"), Optional] public int Soft { get; private set; }
    [ConfigValue("unlimited_lives", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta UnlimitedLives { get; private set; }
    [ConfigValue("booster", ParentName = "boosters"), Optional] public List<RewardBoosterInfo> Boosters { get; private set; } = [];
    [ConfigValue("unlimited_booster", ParentName = "unlimited_boosters"), Optional]
    public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; private set; } = [];
}

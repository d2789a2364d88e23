namespace Tillory.Core.Config;

/// <summary>Several things that are sold together.</summary>
public abstract class BaseBundleInfo : BaseProductInfo
{
    [ConfigValue("soft")] public int Soft { get; private set; }
    [ConfigValue("unlimited_lives", Format = TimeDeltaFormat.Complex)] public TimeDelta UnlimitedLives { get; private set; }
    [ConfigValue("booster", ParentName = "boosters")] public List<RewardBoosterInfo> Boosters { get; private set; } = [];
    [ConfigValue("unlimited_booster", ParentName = "unlimited_boosters")] public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; private set; } = [];
}

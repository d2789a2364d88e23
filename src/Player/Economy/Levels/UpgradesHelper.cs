namespace Tillory.Utils;

public static class UpgradesHelper
{
    /// <summary>Whether windows offer the way to the shop of upgrades.</summary>
    public static bool CanShowUpgradesStore(LevelId nextLevel, UpgradesController upgrades, DefsController defs) =>
        defs.GetFeature(FeatureNames.PaidUpgrades) && nextLevel.IsRegular && upgrades.IsUpgradesShopUnlocked(nextLevel);
}

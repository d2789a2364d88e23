/*
 * Tells how well the player's farm is upgraded for the next level, after an upgrade and when the
 * next level changes.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class UpgradesAnalyticsSubController(ProgressController progress, UpgradesController upgrades) : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn<FarmUpgraded>();
        RefreshOn(progress.OnNextLevelChanged);
    }

    public override void UpdateUserProperties()
    {
        // The shares are worked out for a given level, so without a valid one nothing is told.
        if (progress.NextLevelId is not { IsValid: true } next) return;
        (int efficiency, int money) = UpgradeShares.GetUpgradesAnalytics(next, upgrades);
        UserProperty.Tell(UserProperties.UpgradeEfficiency, efficiency);
        UserProperty.Tell(UserProperties.UpgradeMoney, money);
    }
}

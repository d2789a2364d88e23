/*
 * Tells the player's soft currency as a user property, at load and again whenever BalanceChanged
 * is fired.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class BalanceAnalyticsSubController(BalanceController balance) : BaseAnalyticsSubController
{
    public override void Init() => RefreshOn<BalanceChanged>();

    public override void UpdateUserProperties() => UserProperty.Tell(UserProperties.SoftCurrency, balance.Soft);
}

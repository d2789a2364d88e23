namespace Tillory.Analytics;

// Machines for the kitchens, which are bought and then delivered. A tier is the one that is being bought.

public sealed class UpgradePurchased(string name, int tier, int price)
    : AnalyticsEvent("upgrade_purchase", ("type", name), ("tier", tier), ("price_soft", price));

/// <param name="percent">How much of the way it had come.</param>
public sealed class SkipUpgradeDeliveryTimePurchase(int price, int tier, string name, int percent) : AnalyticsEvent("skip_time_purchase",
    ("price_soft", price), ("upgrade_tier", tier), ("upgrade_type", name), ("time_passed", percent));

/// <summary>An upgrade never arrived, because the player had left the farm.</summary>
public sealed class DeliveryLost(int price, int tier, string name)
    : AnalyticsEvent("delivery_lost", ("price_soft", price), ("upgrade_tier", tier), ("upgrade_type", name));

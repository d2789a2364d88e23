namespace Tillory.Analytics;

// What puts the player among others who are tried with the same configs.

public sealed class AbTestConfigVariantChanged(string variant) : AnalyticsEvent("ua_ab_test_config_change", ("new_config_name", variant));

/// <summary>It is known which campaign has brought the player.</summary>
public sealed class AfCampaignDetected(string campaign, string network)
    : AnalyticsEvent("ua_source_detected", ("campaign_name", campaign), ("media_source", network));

namespace Tillory.Analytics;

// The other game that the menu offers.

public sealed class CrossPromoClicked(string? project) : AnalyticsEvent("promo_click_play", ("promo_project", project));

public sealed class CrossPromoRewardReceived(string? project) : AnalyticsEvent("promo_reward_received", ("promo_project", project));

/// <summary>What else happens with the other game's button.</summary>
public sealed class CrossPromoEvent(string name, params IEnumerable<(string Name, object? Value)> properties) : AnalyticsEvent(name, properties);

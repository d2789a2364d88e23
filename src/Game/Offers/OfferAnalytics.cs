namespace Tillory.Analytics;

// What the player is offered, buys, and is asked.

public sealed class ShopBundleBuyButtonClicked(string name, string placement, string productId)
    : AnalyticsEvent("click_buy_button", ("name", name), ("placement", placement), ("productId", productId));

public sealed class StarterPackStarted(string name) : AnalyticsEvent("starter_pack_enabled", ("name", name));

public sealed class StarterPackWindowShown(string name) : AnalyticsEvent("starter_pack_window_opened", ("name", name));

public sealed class StarterPackMainMenuButtonClicked(string name, string placement)
    : AnalyticsEvent("starter_pack_chest_click", ("name", name), ("placement", placement));

public sealed class InterviewWindowShown(bool isOpened) : AnalyticsEvent("survey_window_opened", ("result", isOpened ? "fill_out" : "cancel"));

/// <param name="choice">"Close", "Rate", "Feedback", or "Native" where the system asked.</param>
public sealed class RateMeWindowShown(string choice) : AnalyticsEvent("rate_window", ("rating", choice));

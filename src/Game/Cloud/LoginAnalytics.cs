namespace Tillory.Analytics;

// Logins, and the window that covers everything meanwhile. Times are seconds since it opened.

public sealed class FacebookLoggedIn(bool success) : AnalyticsEvent("fb_connection", ("result", success));

public sealed class FacebookLoggedOut() : AnalyticsEvent("fb_disconnect");

public sealed class BlockingLoginStarted() : AnalyticsEvent("blocking_login_window_opened");

/// <summary>All went well.</summary>
public sealed class BlockingLoginClosed(double time) : AnalyticsEvent("blocking_login_window_quit", ("time", time));

public sealed class BlockingLoginException(double time, string reason) : AnalyticsEvent("blocking_login_window_quit", ("time", time), ("exception", reason));

/// <summary>The player closed the game meanwhile.</summary>
public sealed class BlockingLoginQuit(double time) : AnalyticsEvent("blocking_login_window_quit", ("time", time));

public sealed class HelpButtonClicked() : AnalyticsEvent("support_button");

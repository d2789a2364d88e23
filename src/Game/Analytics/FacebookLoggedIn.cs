namespace Tillory.Analytics;

/// <summary>A login with an account has ended.</summary>
public sealed class FacebookLoggedIn(bool success) : IAnalyticsEvent
{
    public string EventName => "fb_connection";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?> { ["result"] = success };
}

namespace Tillory.Analytics;

/// <summary>The player has left the account.</summary>
public sealed class FacebookLoggedOut : IAnalyticsEvent
{
    public string EventName => "fb_disconnect";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?>();
}

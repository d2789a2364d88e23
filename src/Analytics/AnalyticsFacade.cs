using System.Globalization;
using QN.Analytics.Amplitude;
using QN.Analytics.Custom;

namespace QN.Analytics;

/// <summary>
/// The one place to tell analytics something. Never throws: no service is worth the game. One that the build has no address for is not there.
/// </summary>
public sealed class AnalyticsFacade
{
    private readonly CustomAnalyticsSettings? _customSettings;
    private readonly AmplitudeWrapper? _amplitude;

    public AnalyticsFacade(AmplitudeSettings? amplitude = null, CustomAnalyticsSettings? custom = null)
    {
        _customSettings = custom;
        if (amplitude != null) Backends.Add(_amplitude = new AmplitudeWrapper(amplitude));
        if (custom != null) Backends.Add(CustomAnalytics = new CustomAnalytics(custom, OnCustomUserIdChanged));
    }

    /// <summary>Each gets everything, in this order. Without any, analytics are off.</summary>
    public List<IAnalyticsBackend> Backends { get; } = [];

    /// <summary>Our own service. Null when the build does without it.</summary>
    public CustomAnalytics? CustomAnalytics { get; }

    public void LogEvent(IAnalyticsEvent value) => LogEvent(value.EventName, value.EventProperties);

    public void LogEvent(string name, Dictionary<string, object?>? properties = null)
    {
        var correlationId = Guid.NewGuid();
        Tell(backend => backend.LogEvent(name, properties, correlationId));
    }

    /// <summary>What is known of the player from now on. Values go out as text; a missing one is empty.</summary>
    public void SetUserProperty(string name, object? value)
    {
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        Tell(backend => backend.SetUserProperty(name, text));
    }

    public void SetBrainCloudId(string id) => SetUserProperty("braincloud_id", id);

    public void SetCrashlyticsId(string id) => SetUserProperty("crashlytics_id", id);

    public void SetFacebookId(string id) => SetUserProperty("facebook_id", id);

    public void SetAdvertisingId(string id) => SetUserProperty("advertising_id", id);

    public void SetLanguage(SystemLanguage language) => SetUserProperty("language", language);

    public void LogFirstInteraction() => LogEvent("first_interaction");

    /// <summary>The public address of this device was found out.</summary>
    public void OnIpDetected(string ipAddress) => CustomAnalytics?.OnIpDetected(ipAddress);

    public void TryLogUpdateVersion() => Guard(() => CustomAnalytics?.TryLogUpdateVersion());

    public void LogRevenue(string productId, int quantity, float price, string receipt, string signature, bool isVerified) => Guard(() =>
    {
        _amplitude?.LogRevenue(productId, quantity, price, receipt, signature, isVerified, resource: "");
        CustomAnalytics?.LogRevenue(productId, quantity, price, receipt, signature, revenueType: "", eventProperties: null, isVerified);
    });

    public void UpdatePurchases(int purchaseCount, double totalSpent)
    {
        SetUserProperty("paying", purchaseCount > 0);
        SetUserProperty("purchases", purchaseCount);
        SetUserProperty("life_time_iap_revenue", totalSpent);
    }

    /// <param name="index">The game's own count of sessions.</param>
    public void LogSessionStart(DateTime time, int index) => LogSession("start_session", time, index, id => CustomAnalytics?.StartNewSession(time, id));

    /// <inheritdoc cref="LogSessionStart"/>
    public void LogSessionEnd(DateTime time, int index) => LogSession("end_session", time, index, id => CustomAnalytics?.EndPreviousSession(time, id));

    // Our own service counts its sessions by itself, and tells of them in its own words.
    private void LogSession(string name, DateTime time, int index, Action<Guid> tellCustom) => Guard(() =>
    {
        var correlationId = Guid.NewGuid();
        var properties = new Dictionary<string, object?> { ["session_time"] = time, ["session_id"] = index };
        foreach (IAnalyticsBackend backend in Backends)
            if (backend != CustomAnalytics) backend.LogEvent(name, properties, correlationId);
        tellCustom(correlationId);
    });

    private void OnCustomUserIdChanged(Guid userId)
    {
        if (_customSettings is { SendCustomUserIdToAmplitude: true }) _amplitude?.SetUserProperty("custom_analytics_user_id", userId.ToString());
    }

    private void Tell(Action<IAnalyticsBackend> action) => Guard(() =>
    {
        foreach (IAnalyticsBackend backend in Backends) action(backend);
    });

    private void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            if (_customSettings != null) _customSettings.LogExceptionCallback(exception);
            else Log.TraceException(exception);
        }
    }
}

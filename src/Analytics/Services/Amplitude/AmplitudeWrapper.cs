/*
 * Passes events, player properties and purchases to one platform wrapper, chosen once in the
 * constructor: the phone client when the settings bring an Sdk, the web interface otherwise. Only
 * events go through the filter and get marked; properties and purchases pass straight on. Filter
 * and tier are asked again at each event, so a changed answer counts from the next one.
 */
namespace QN.Analytics.Amplitude;

/// <summary>The outside analytics service: decides what it gets, and marks players outside the first countries.</summary>
public sealed class AmplitudeWrapper : IAnalyticsBackend
{
    private const string NonTarget = "non-target", NonTargetPrefix = "NT_";

    private readonly AmplitudeSettings _settings;
    private readonly AmplitudeFilter _filter;
    private readonly IAmplitudePlatformWrapper _platform;

    public AmplitudeWrapper(AmplitudeSettings settings)
    {
        _settings = settings;
        _platform = settings.Sdk is { } sdk ? new MobileAmplitudePlatformWrapper(sdk, settings) : new DesktopAmplitudePlatformWrapper(settings);
        _filter = new AmplitudeFilter(settings.IsPayer, settings.IsAvailableInCurrentCountry);
        _platform.Logging = false;
        _platform.Init(settings.ApiKey);
    }

    public void LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId)
    {
        if (!_filter.CanLogEvent(name)) return;
        properties ??= [];
        // Goes into the caller's own dictionary, not a copy; an id already there is replaced.
        if (correlationId != Guid.Empty) properties["custom_correlation_id"] = correlationId.ToString();
        bool isFirstTier = _settings.IsFirstTier();
        if (_settings.UseCustomPropertyForNonFirstTier)
        {
            if (!isFirstTier) properties.TryAdd(NonTarget, true);
        }
        else if (!isFirstTier && !name.Contains(NonTargetPrefix, StringComparison.Ordinal))
        {
            // "level_up" becomes "NT_level_up"; a name that holds the prefix anywhere stays as it
            // is.
            name = NonTargetPrefix + name;
        }
        _platform.LogEvent(name, properties);
    }

    public void SetUserProperty(string name, string value) => _platform.SetUserProperty(name, value);

    public void LogRevenue(string productId, int quantity, float price, string receipt, string signature, bool isVerified, string resource) =>
        _platform.LogRevenue(productId, quantity, price, receipt, signature, isVerified, resource);
}

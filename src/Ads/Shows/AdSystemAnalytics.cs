using System.Globalization;

namespace Quarnel.AdSystem;

/// <summary>Tells the game's analytics what was watched.</summary>
internal sealed class AdSystemAnalytics(AdCommonSettings common, AdSystemSettings settings)
{
    private const string ModuleVersion = "6.4.0", AdNetworkVersion = "2.4.1";

    private static readonly int[] Milestones = [1, 5, 10, 25, 50, 100];

    public void SetUserProperty(string propertyName, object propertyValue)
    {
        if (settings.SetUserPropertyCallback is not { } set) return;
        string text = Convert.ToString(propertyValue, CultureInfo.InvariantCulture)!;
        common.Info("Quarnel.AdSystemAnalytics.SetUserProperty: propertyName = '{0}', propertyValue = '{1}'", propertyName, text);
        set(propertyName, text);
    }

    public void SendOwnWatchEvent(AdType type, AdHistory history, AdShow show, Creative creative, int clickCount, bool loadingError,
        IReadOnlyDictionary<string, object?>? customData)
    {
        if (!settings.SendInternalAdWatchEvents) return;
        Dictionary<string, object?> properties = Begin(type, history, creative.Placement);
        properties["creative_id"] = creative.Config.Id;
        properties["creative_type"] = creative.Unit.CreativeType;
        properties["ad_module"] = true;
        properties["ad_module_version"] = ModuleVersion;
        properties["Click"] = clickCount > 0;
        properties["loading_error"] = loadingError;
        properties["ad_config_version"] = creative.Version;
        AddTurn(properties, type, history, show, "ad_module");
        Send(type, properties, customData, show.Error);
    }

    public void SendAdNetworkWatchEvent(AdType type, AdHistory history, AdShow show, AdData data, string serviceKey,
        IReadOnlyDictionary<string, object?>? customData)
    {
        if (!settings.SendInternalAdWatchEvents) return;
        Dictionary<string, object?> properties = Begin(type, history, data.PlacementName);
        properties["creative_type"] = data.CreativeType;
        properties["ad_company_id"] = data.CompanyId;
        properties["ad_set_id"] = data.AdSetId;
        properties["ad_module"] = true;
        properties["ad_module_version"] = ModuleVersion;
        properties["ad_network"] = true;
        properties["ad_network_version"] = AdNetworkVersion;
        properties["Click"] = data.IsClicked;
        AddTurn(properties, type, history, show, serviceKey);
        Send(type, properties, customData, show.Error);
    }

    public void SendThirdPartyWatchEvent(AdType type, AdHistory history, string placementName, IReadOnlyDictionary<string, object?>? impressionData,
        AdError? error)
    {
        if (!settings.SendThirdPartyAdWatchEvents) return;
        Dictionary<string, object?> properties = Begin(type, history, placementName);
        properties["ad_module"] = false;
        properties["ad_module_version"] = ModuleVersion;
        properties["ad_network_turn"] = false;
        properties["ad_network_state"] = AdNetworkState.IRONSOURCE_TURN.ToString();
        if (type == AdType.Interstitial) properties["offline_mode"] = false;
        Send(type, properties, impressionData, error);
    }

    /// <summary>Those who brought the player here hear of some round numbers.</summary>
    public void SendAppsflyerWatchEvent(AdType type, int count)
    {
        if (settings.AppsFlyerLogEventCallback is not { } send) return;
        string name = $"{NameOf(type)}_{count}";
        bool isMilestone = Milestones.Contains(count);
        common.Info("Quarnel.AdSystemAnalytics.SendAppsflyerWatchEvent: '{0}' ({1} event)", name, isMilestone ? "send" : "skip");
        if (isMilestone) send(name, new Dictionary<string, object?>());
    }

    private static string NameOf(AdType type) => type == AdType.Interstitial ? "ad_interstitial" : "ad_rewarded_video";

    private static Dictionary<string, object?> Begin(AdType type, AdHistory history, string placementName) => new()
    {
        ["daily_watch_count"] = history.CurrentDayEntries.Count(entry => entry.Placement == placementName),
        ["ad_type"] = type.ToString(),
        ["ad_placement"] = placementName,
    };

    private static void AddTurn(Dictionary<string, object?> properties, AdType type, AdHistory history, AdShow show, string source)
    {
        properties["daily_count"] = history.InternalCurrentDayWatchCount;
        properties["weekly_count"] = history.InternalCurrentWeekWatchCount;
        properties["ad_network_turn"] = show.IsAdNetworkTurn;
        properties["ad_network_state"] = show.AdNetworkState.ToString();
        properties["ad_network_source"] = source;
        if (type == AdType.Interstitial) properties["offline_mode"] = show.IsOfflineWatch;
    }

    private void Send(AdType type, Dictionary<string, object?> properties, IReadOnlyDictionary<string, object?>? additional, AdError? error)
    {
        if (settings.AmplitudeLogEventCallback is not { } send) return;
        foreach ((string key, object? value) in additional ?? new Dictionary<string, object?>())
        {
            if (!properties.TryAdd(key, value))
                common.Warning("Quarnel.AdSystemAnalytics.SafeAddAdditionalParameters: key '{0}' is duplicated in custom & default event properties", key);
        }
        if (error != null)
        {
            properties["is_error_code"] = error.Code;
            properties["is_error_description"] = error.Description;
        }
        common.Info("Quarnel.AdSystemAnalytics.SendAmplitudeWatchEvent: '{0}'", NameOf(type));
        send(NameOf(type), properties);
    }
}

internal enum AdType
{
    Interstitial = 0,
    RewardedVideo = 1,
}

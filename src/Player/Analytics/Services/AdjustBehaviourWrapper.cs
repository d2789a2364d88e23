/*
 * Init starts the SDK with a callback that only queues each attribution; Update empties the queue
 * and does the real work. Every attribution becomes three named values, told first as user
 * properties and then to AdjustCampaignService, which informs its listeners.
 */
using System.Collections.Concurrent;
using System.Text.Json;

namespace Tillory.Analytics.Adjust;

/// <summary>Starts the attribution service, and brings what it says to the main thread.</summary>
public sealed class AdjustBehaviourWrapper : Component, IUpdate
{
    private readonly ConcurrentQueue<AdjustAttribution> _attributions = new();

    public void Init(IAdjustSdk sdk) => sdk.Start(Configs.Current.AdjustAppToken, isSandbox: !Configs.IsProd, _attributions.Enqueue);

    public void Update()
    {
        while (_attributions.TryDequeue(out AdjustAttribution? attribution)) UpdateAttributionAnalytics(attribution);
    }

    private static void UpdateAttributionAnalytics(AdjustAttribution attribution)
    {
        // A readable Facebook referrer replaces the whole attribution, network included; otherwise
        // the SDK's own values count.
        AdjustAttribution known = TryParseFbInstallReferrer(attribution.FbInstallReferrer) ?? attribution;
        var info = new Dictionary<string, string>
        {
            [AdjustCampaignService.CampaignKey] = known.Campaign ?? "",
            [AdjustCampaignService.AdGroupKey] = known.AdGroup ?? "",
            [AdjustCampaignService.NetworkKey] = known.Network ?? "",
        };
        foreach ((string name, string value) in info) UserProperty.Tell(name, value);
        AdjustCampaignService.UpdateUaInfo(info);
    }

    private static AdjustAttribution? TryParseFbInstallReferrer(string referrer)
    {
        // Empty text is not valid JSON and would end up logged as an exception below.
        if (referrer.Length == 0) return null;
        try
        {
            return JsonSerializer.Deserialize<FbInstallReferrer>(referrer) is { } names
                ? new AdjustAttribution(names.campaign_name, names.adgroup_name, "Facebook") : null;
        }
        catch (JsonException exception)
        {
            Log.TraceException(exception);
            return null;
        }
    }

    /// <summary>
    /// The property names must match the JSON keys, case included, or the values stay null. A
    /// referrer with only campaign_name thus yields an empty ad group.
    /// </summary>
    private sealed record FbInstallReferrer(string? campaign_name = null, string? adgroup_name = null);
}

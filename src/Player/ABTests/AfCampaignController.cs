/*
 * Keeps the campaign and the attribution details in the save and repeats them to analytics. News
 * comes from AdjustCampaignService, either as an event or as the answer it already holds when
 * loading ends. Each answer passes through OnUaInfoUpdated, which sets the campaign, stores the
 * details and then sends the user properties.
 */
namespace Tillory.Core.Controller;

/// <summary>Remembers the advertising campaign that brought the player.</summary>
public sealed class AfCampaignController(ISavedGame owner) : RecordController<AfCampaignControllerState>(owner)
{
    private static readonly string[] PropertyNames = [AdjustCampaignService.CampaignKey, AdjustCampaignService.AdGroupKey, AdjustCampaignService.NetworkKey];

    public override string Name => "af_campaign";

    public EventBus<string> OnAfCampaignChanged { get; } = new();

    /// <summary>Empty when nobody knows.</summary>
    public string AfCampaign
    {
        get => Saved.AfCampaign;
        internal set
        {
            if (value == Saved.AfCampaign) return;
            Saved.AfCampaign = value;
            GameAnalytics.Instance.Amplitude.LogEvent(
                "ua_source_detected", new Dictionary<string, object?> { ["campaign_name"] = value, ["media_source"] = AdjustCampaignService.Network });
            // Fires only on a real change, after the new value is saved, so listeners can read it
            // back.
            OnAfCampaignChanged.Fire(value);
        }
    }

    public override void PostLoad()
    {
        Listen(AdjustCampaignService.OnUaInfoUpdated, OnUaInfoUpdated);
        // An answer that came before the subscription is handled here, or it would be missed.
        // Without one, the details from the save are sent.
        if (AdjustCampaignService.UaInfo is { } info) OnUaInfoUpdated(info);
        else UpdateUserProperties();
    }

    /// <summary>Once known, a campaign is only forgotten for another one.</summary>
    public void UpdateAfCampaign(string campaign)
    {
        if (campaign.Length > 0) AfCampaign = campaign;
    }

    public void UpdateUserProperties()
    {
        foreach (string name in PropertyNames)
            if (Saved.UaInfo.TryGetValue(name, out string? value)) GameAnalytics.Instance.Amplitude.SetUserProperty(name, value);
    }

    private void OnUaInfoUpdated(IReadOnlyDictionary<string, string> info)
    {
        UpdateAfCampaign(info.GetOrEmpty(AdjustCampaignService.CampaignKey));
        // Replaces all details, even when an empty campaign name has left AfCampaign as it was.
        Saved.UaInfo = new Dictionary<string, string>(info);
        UpdateUserProperties();
    }
}

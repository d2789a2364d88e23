namespace Tillory.Service;

/// <summary>Holds what the attribution service last said of how the player came to the game, until somebody asks.</summary>
public static class AdjustCampaignService
{
    public const string CampaignKey = "aj_campaign";
    public const string AdGroupKey = "aj_adgroup";
    public const string NetworkKey = "aj_network";

    static AdjustCampaignService() => World.Cleared += static () =>
    {
        UaInfo = null;
        OnUaInfoUpdated = new EventBus<IReadOnlyDictionary<string, string>>();
    };

    public static EventBus<IReadOnlyDictionary<string, string>> OnUaInfoUpdated { get; private set; } = new();

    /// <summary>Null until the service has answered.</summary>
    public static IReadOnlyDictionary<string, string>? UaInfo { get; private set; }

    public static string Campaign => Get(CampaignKey);
    public static string AdGroup => Get(AdGroupKey);
    public static string Network => Get(NetworkKey);

    public static void UpdateUaInfo(IReadOnlyDictionary<string, string> info)
    {
        UaInfo = info;
        OnUaInfoUpdated.Fire(info);
    }

    private static string Get(string key) => UaInfo?.GetOrEmpty(key) ?? "";
}

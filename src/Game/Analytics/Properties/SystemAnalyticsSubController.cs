namespace Tillory.Core.Controller.Analytics;

/// <summary>What the game runs on, and who the player is there.</summary>
public sealed class SystemAnalyticsSubController : BaseAnalyticsSubController
{
    public override void UpdateUserProperties()
    {
        UserProperty.Tell(UserProperties.SystemTotalRam, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        if (PlatformAccounts.Steam is { SteamUserId: { Length: > 0 } steamId }) UserProperty.Tell(UserProperties.SteamUserId, steamId);
        if (PlatformAccounts.Portal != null) UserProperty.Tell("web_platform", "agru");
    }
}

/*
 * Tells the player's backend id to both crash reports and analytics, and does so again when the id
 * changes.
 */
namespace Tillory.Core.Controller.Analytics;

/// <summary>Who the player is at the backend.</summary>
public sealed class BraincloudAnalyticsSubController(PlayerStateController playerState) : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn(playerState.OnPlayerIdChanged);
        // Tells the id already at Init, without waiting for PostLoad.
        UpdateUserProperties();
    }

    public override void UpdateUserProperties()
    {
        CustomCrashlyticsLogger.Current?.SetBrainCloudId(playerState.PlayerId);
        UserProperty.Tell("braincloud_id", playerState.PlayerId);
    }
}

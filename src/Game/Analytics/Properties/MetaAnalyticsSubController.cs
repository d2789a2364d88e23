/*
 * Tells how far the player's town has come and how much soft currency its orders have brought. All
 * three values are sent again when any one of them changes.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class MetaAnalyticsSubController(MetaController meta) : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn(meta.OnProgressBuildingsCountChanged);
        RefreshOn(meta.OnCurFarmLevelChanged);
        RefreshOn(meta.OnMetaOrderSoftReceived);
    }

    public override void UpdateUserProperties()
    {
        UserProperty.Tell(UserProperties.MetaProgressBuildingsCount, meta.ProgressBuildingsCount);
        UserProperty.Tell(UserProperties.MetaCurFarmLevel, meta.CurFarmLevel);
        UserProperty.Tell(UserProperties.TotalMetaOrderSoftReceived, meta.TotalOrderSoftReceived);
    }
}

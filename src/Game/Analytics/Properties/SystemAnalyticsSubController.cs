namespace Tillory.Core.Controller.Analytics;

public sealed class SystemAnalyticsSubController : BaseAnalyticsSubController
{
    public override void UpdateUserProperties() =>
        UserProperty.Tell(UserProperties.SystemTotalRam, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
}

/*
 * Tells the player's suns, pumpkins and place in the endless mode, on its events and, through
 * AnalyticsController, after each level.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class EndlessAnalyticsSubController(ProgressController progress, EndlessGameplayController endless) : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn(endless.OnEventStarted);
        RefreshOn(endless.OnSunsChanged);
        RefreshOn(endless.OnEventFinished);
    }

    public override void UpdateUserProperties()
    {
        UserProperty.Tell(UserProperties.CurSuns, endless.Suns);
        UserProperty.Tell(UserProperties.TotalSuns, endless.TotalSuns);
        UserProperty.Tell(UserProperties.IsEndlessActive, endless.IsActive);
        // The index counts from 0 and the property from 1: index 4 is told as level 5.
        UserProperty.Tell(UserProperties.EndlessNextTotalLevelNumber, progress.EndlessTotalLevelIndex + 1);
        UserProperty.Tell(UserProperties.Pumpkins, endless.PumpkinIndex);
    }
}

/*
 * Tells the total level count, the farm and the level on it, switching to endless numbers once the
 * last regular level is won.
 */
namespace Tillory.Core.Controller.Analytics;

/// <summary>How far the player is. Told again after each level.</summary>
public sealed class ProgressAnalyticsSubController(ProgressController progress) : BaseAnalyticsSubController
{
    public override void UpdateUserProperties()
    {
        // Without a valid next level nothing is sent, and the values told before stand.
        if (progress.NextLevelId is not { IsValid: true } next) return;
        (int total, string farm, int level) = progress.IsLastRegularLevelWon
            ? (progress.NextRegularLevelId.GlobalIndex + progress.EndlessTotalLevelIndex, "endless_" + next.FarmName,
                progress.EndlessLevelBlockIndex * 100 + progress.EndlessLevelIndex)
            : (next.GlobalIndex, next.FarmName, next.LevelIndex + 1);
        // Total is an index from 0: GlobalIndex 11 is told as 12.
        UserProperty.Tell(UserProperties.GlobalLevel, total + 1);
        UserProperty.Tell(UserProperties.CurFarmName, farm);
        UserProperty.Tell(UserProperties.CurFarmLevel, level);
    }
}

/*
 * Tells the number of lives, again when either the lives or the unlimited lives change.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class LivesAnalyticsSubController(LivesController lives) : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn(lives.OnLivesChanged);
        RefreshOn(lives.OnUnlimitedLivesChanged);
    }

    public override void UpdateUserProperties() => UserProperty.Tell(UserProperties.LivesCount, lives.Lives);
}

using Tillory.Core.Controller.Analytics.State;

namespace Tillory.Core.Controller.Analytics;

/// <summary>Which game the player has, and which one the player began with.</summary>
public sealed class VersionAnalyticsSubController(ISavedGame game, VersionController version, Func<VersionAnalyticsSubControllerState> state)
    : BaseAnalyticsSubController
{
    public override void Init() => Listen(version.OnConfigVersionUpdated, OnConfigVersionUpdated);

    public override void PostLoad()
    {
        VersionAnalyticsSubControllerState known = state();
        string previousApplication = known.LastApplicationVersion, previousConfig = known.LastConfigVersion;
        known.LastApplicationVersion = ProjectContextResolver.Version.ClientShortVerString;
        known.LastConfigVersion = version.ConfigVersion;
        if (game.IsFirstSession) (known.StartApplicationVersion, known.StartConfigVersion) = (known.LastApplicationVersion, known.LastConfigVersion);
        if (game.IsFirstSession || (previousApplication, previousConfig) != (known.LastApplicationVersion, known.LastConfigVersion)) game.Save();
        // What is told of the change goes out with what is known of the player by then.
        UpdateUserProperties();
        if (previousApplication.Length > 0 && previousApplication != known.LastApplicationVersion)
            EventManager.Fire<IAnalyticsEvent>(
                new ApplicationVersionUpdated(previousApplication, known.LastApplicationVersion, known.StartApplicationVersion));
        if (previousConfig.Length > 0 && previousConfig != known.LastConfigVersion) TellConfigUpdate(previousConfig);
    }

    public override void UpdateUserProperties()
    {
        VersionAnalyticsSubControllerState known = state();
        UserProperty.Tell(UserProperties.StartApplicationVersion, known.StartApplicationVersion);
        UserProperty.Tell(UserProperties.ApplicationVersion, known.LastApplicationVersion);
        UserProperty.Tell(UserProperties.StartConfigVersion, known.StartConfigVersion);
        UserProperty.Tell(UserProperties.ConfigVersion, known.LastConfigVersion);
    }

    private void OnConfigVersionUpdated(string current)
    {
        string previous = state().LastConfigVersion;
        if (current == previous) return;
        state().LastConfigVersion = current;
        UpdateUserProperties();
        TellConfigUpdate(previous);
        game.Save();
    }

    private void TellConfigUpdate(string previous) =>
        EventManager.Fire<IAnalyticsEvent>(new ConfigVersionUpdated(previous, state().LastConfigVersion, state().StartConfigVersion));
}

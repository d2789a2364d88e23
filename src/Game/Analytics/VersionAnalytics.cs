namespace Tillory.Analytics;

// Which game the player has: its version, its configs, and the tests that change them.

public sealed class AbTestStarted(string name, string group, string reason)
    : AnalyticsEvent("ab_test_started", ("ab_test_name", name), ("ab_test_group", group), ("reason", reason));

public sealed class AbTestFinished(string name, string group, string reason)
    : AnalyticsEvent("ab_test_finished", ("ab_test_name", name), ("ab_test_group", group), ("reason", reason));

/// <param name="start">What the player began with.</param>
public sealed class ApplicationVersionUpdated(string previous, string current, string start)
    : AnalyticsEvent("version_update", ("previous_version", previous), ("current_version", current), ("start_version", start));

/// <inheritdoc cref="ApplicationVersionUpdated"/>
public sealed class ConfigVersionUpdated(string previous, string current, string start)
    : AnalyticsEvent("config_update", ("previous_version", previous), ("current_version", current), ("start_version", start));

/// <summary>An update came while the player was on this farm. They may have had to begin it again.</summary>
public sealed class LevelChanges(bool isLevelChanged, string farm, int level)
    : AnalyticsEvent("level_changes", ("result", isLevelChanged ? "yes" : "no"), ("farm_name", farm), ("farm_level", level));

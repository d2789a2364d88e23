/*
 * Holds the part of the saved game that belongs to analytics, split into one object for each group
 * that needs to remember something between runs. AnalyticsController hands the country, session
 * and version parts to their sub-controllers, which read and write them in place. The strings in
 * the Saved attributes name the stored values, so changing one loses touch with existing saves.
 */
namespace Tillory.Core.Controller.Analytics.State;

/// <summary>What analytics remember of the player.</summary>
public sealed class AnalyticsControllerState : XmlNodeSerializable<AnalyticsControllerState>
{
    [Saved("common")] public CommonAnalyticsSubControllerState Common { get; private set; } = new();
    [Saved("country")] public CountryAnalyticsSubControllerState Country { get; private set; } = new();
    [Saved("session")] public SessionAnalyticsSubControllerState Session { get; private set; } = new();
    [Saved("version")] public VersionAnalyticsSubControllerState Version { get; private set; } = new();
}

public sealed class CommonAnalyticsSubControllerState : XmlNodeSerializable<CommonAnalyticsSubControllerState>
{
    /// <summary>For testers: the player counts as one who pays.</summary>
    [Saved("force_set_payer_state")] public bool ForceSetPayerState { get; set; }
}

public sealed class CountryAnalyticsSubControllerState : XmlNodeSerializable<CountryAnalyticsSubControllerState>
{
    /// <summary>
    /// Differs from the tier 1 that is given when no country code or config is at hand, so "not yet
    /// sorted" can be told from "sorted by default".
    /// </summary>
    public const int Unresolved = -1;

    /// <summary>The backend has said where the player lives. It is asked once.</summary>
    [Saved("country_code_updated")] public bool IsCountryCodeUpdated { get; set; }

    /// <summary>
    /// Once set, it is replaced only by the first country code that comes as an update.
    /// </summary>
    [Saved("country_tier")] public int CountryTier { get; set; } = Unresolved;
}

public sealed class SessionAnalyticsSubControllerState : XmlNodeSerializable<SessionAnalyticsSubControllerState>
{
    /// <summary>When the player last left the game. All times are UTC.</summary>
    [Saved("previous_session_end")] public DateTime PreviousSessionEnd { get; set; } = Now;

    /// <summary>
    /// Stamped on pause, quit and load. At the first load of the next run it is copied to
    /// PreviousSessionEnd before being stamped again.
    /// </summary>
    [Saved("current_session_end")] public DateTime CurrentSessionEnd { get; set; } = Now;
    /// <summary>
    /// Raised before a start is logged, so the first session has id 0.
    /// </summary>
    [Saved("current_session_id")] public int CurrentSessionId { get; set; } = -1;
    /// <summary>
    /// Stays true when the program ends. The next run then logs the end of that session before it
    /// starts a new one, if the session feature is on.
    /// </summary>
    [Saved("is_session_started")] public bool IsSessionStarted { get; set; }

    public static DateTime Now => Time.Calendar.GetUtcNow().UtcDateTime;
}

public sealed class VersionAnalyticsSubControllerState : XmlNodeSerializable<VersionAnalyticsSubControllerState>
{
    /// <summary>
    /// Empty means not noted yet.
    /// </summary>
    [Saved("last_app_version")] public string LastApplicationVersion { get; set; } = "";
    [Saved("start_app_version")] public string StartApplicationVersion { get; set; } = "";
    [Saved("last_config_version")] public string LastConfigVersion { get; set; } = "";
    [Saved("start_config_version")] public string StartConfigVersion { get; set; } = "";
}

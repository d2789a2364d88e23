namespace Quarnel.AdSystem;

/// <summary>Why it was our turn, or not. Analytics know the names.</summary>
internal enum AdNetworkState
{
    /// <summary>Not our turn, and others have ads.</summary>
    UNKNOWN = 0,

    FEATURE_FLAG_DISABLED = 1,
    NO_INTERNET_REACHABLE = 2,

    /// <summary>Others have shown theirs.</summary>
    IRONSOURCE_TURN = 3,

    AD_NETWORK_TURN = 4,

    /// <summary>Not our turn, but others have none.</summary>
    IRONSOURCE_UNAVAILABLE = 5,

    PLAYER_IS_WHALE = 6,
}

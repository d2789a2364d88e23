/*
 * Names the choices that leaderboard requests send; values count from 0, so the order matters.
 */
namespace QN.BrainCloudSupport.Leaderboard;

// The backend's names and numbers.

public enum SortOrder
{
    HIGH_TO_LOW,
    LOW_TO_HIGH,
}

public enum SocialLeaderboardType
{
    HIGH_VALUE,
    CUMULATIVE,
    LAST_VALUE,
    LOW_VALUE,
}

public enum RotationType
{
    NEVER,
    DAILY,
    WEEKLY,
    MONTHLY,
    YEARLY,
}

/*
 * Holds what leaderboard requests bring back and what the scripts for group events are sent. Pages
 * and views share the base Leaderboard and differ in their entries: players, groups, or players in
 * a social list. LeaderboardService picks the record for each call, and TournamentService uses the
 * last two and PostScoresWithResult.
 */
namespace QN.BrainCloudSupport.Dto;

// What the backend says of leaderboards. All names are the backend's, and so are the meanings of its times.

public abstract record Leaderboard
{
    public string? entryType { get; set; }
    public string? leaderboardId { get; set; }

    /// <summary>There are entries ahead of the first one here.</summary>
    public bool moreBefore { get; set; }

    public bool moreAfter { get; set; }
    /// <summary>
    /// A span of time, whereas server_time is a moment.
    /// </summary>
    public long timeBeforeReset { get; set; }
    public long server_time { get; set; }
}

/// <summary>
/// Has a versionId, which the other kinds of leaderboard here do not.
/// </summary>
public sealed record PlayerLeaderboard(PlayerLeaderboardScore[]? leaderboard = null, int versionId = 0) : Leaderboard;

public sealed record GroupLeaderboard(GroupLeaderboardScore[]? leaderboard = null) : Leaderboard;

/// <summary>
/// Its entries are the same as those of GroupSocialLeaderboard, but arrive under another name,
/// social_leaderboard, so one record cannot stand for both.
/// </summary>
public sealed record SocialLeaderboard(PlayerSocialLeaderboardScore[]? social_leaderboard = null) : Leaderboard;

public sealed record GroupSocialLeaderboard(PlayerSocialLeaderboardScore[]? leaderboard = null) : Leaderboard;

/// <summary>
/// A score missing from the answer reads as 0 here; PlayerSocialLeaderboardScore keeps null apart
/// from 0.
/// </summary>
public sealed record PlayerLeaderboardScore(
    string? playerId = null, string? pictureUrl = null, long score = 0, long createdAt = 0, long updatedAt = 0, int index = 0, int rank = 0,
    string? name = null, Dictionary<string, object?>? data = null, Dictionary<string, object?>? summaryFriendData = null);

/// <summary>
/// groupSummaryData is the same record that GroupService writes when it creates a group.
/// </summary>
public sealed record GroupLeaderboardScore(
    string? groupId = null, long score = 0, long createdAt = 0, long updatedAt = 0, int index = 0, int rank = 0, string? groupName = null,
    CustomGroupSummary? groupSummaryData = null);

/// <param name="score">Null for anyone who has none.</param>
public sealed record PlayerSocialLeaderboardScore(
    string? playerId = null, long? score = null, long? createdAt = null, long? updatedAt = null, string? name = null);

/// <summary>
/// The versionId of an entry in versions is what the ByVersion methods of LeaderboardService take.
/// Types of rotation and leaderboard are text here, not the enums that requests send.
/// </summary>
public sealed record LeaderboardVersions(
    string? entryType = null, int numDaysToRotate = 0, string? rotationType = null, string? leaderboardType = null, string? leaderboardId = null,
    int retainedCount = 0, LeaderboardVersion[]? versions = null);

public sealed record LeaderboardVersion(int versionId = 0, int numDaysToRotate = 0, long startingAt = 0, long endingAt = 0, string? rotationType = null);

public sealed record RemovePlayerScoreResponse(int numScoresRemoved = 0);

public sealed record PostScoresWithResult
{
    /// <summary>
    /// Starts empty, so an answer without scores can be looped over.
    /// </summary>
    public PlayerLeaderboardScore[] scores { get; set; } = [];
}

public sealed record PostGroupEventScoresRequest(string group_id, string event_name, long score);

public sealed record PostGroupFinalScoresRequest(string group_id, long score);

public sealed record PostGroupEventScoreCompetitiveResponse(string? group_leaderboard = null, string? player_leaderboard = null);

public sealed record PostGroupEventScoreCooperativeResponse(string? player_leaderboard = null);

/// <summary>
/// Each dictionary stands for one state of a division, and is null when the answer leaves that
/// state out.
/// </summary>
public sealed record GetMyDivisionsResult(
    Dictionary<string, string[]>? ACTIVE = null, Dictionary<string, string[]>? PENDING = null, Dictionary<string, string[]>? CLAIMABLE = null,
    Dictionary<string, string[]>? COMPLETE = null);

/// <summary>
/// The id is where scores for the joined division are posted.
/// </summary>
public sealed record JoinDivisionResult(string? leaderboardId = null);

/*
 * Turns each call into one named operation of the backend's leaderboard service, or into a script
 * for group events. Nothing is kept between calls: every read asks again, and ranges, counts and
 * versions are passed on unchecked. Operations go straight to _api, scripts go through Scripts,
 * which uses the same _api. A version for the ByVersion methods can be had from
 * GetGlobalLeaderboardVersions.
 */
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Leaderboard;

/// <summary>
/// Reads leaderboards and posts scores. A page is a range of entries; a view is the player's own entry, or a group's, with so many before and after it.
/// Without a version, the newest counts.
/// </summary>
public sealed class LeaderboardService(IJsonSerializer serializer)
{
    private const string Service = "BrainCloudSocialLeaderboard";

    private readonly ApiCallRunner _api = new(serializer);

    /// <summary>
    /// Makes a new runner on each use, while the runner of the calls beneath it stays the same.
    /// </summary>
    private ScriptRunner Scripts => new(serializer, _api);

    /// <summary>
    /// Both ends are positions in the sorted leaderboard, so the same indexes bring other entries
    /// when sortOrder is turned round.
    /// </summary>
    public Promise<PlayerLeaderboard?> GetLatestPlayerGlobalLeaderboardPage(string leaderboardId, int startIndex, int endIndex, SortOrder sortOrder) =>
        _api.Get<PlayerLeaderboard>(Service, "GetGlobalLeaderboardPage", new { leaderboardId, sortOrder, startIndex, endIndex });

    /// <summary>
    /// Has an operation of its own at the backend; the version is not an option of the newest page.
    /// </summary>
    public Promise<PlayerLeaderboard?> GetPlayerGlobalLeaderboardPageByVersion(
        string leaderboardId, int startIndex, int endIndex, int version, SortOrder sortOrder) =>
        _api.Get<PlayerLeaderboard>(Service, "GetGlobalLeaderboardPageByVersion", new { leaderboardId, sortOrder, startIndex, endIndex, version });

    /// <summary>
    /// Sends the same operation and arguments as the method for players. Only the record that the
    /// answer is read into differs, so the caller must know that the leaderboard holds groups.
    /// </summary>
    public Promise<GroupLeaderboard?> GetLatestGroupGlobalLeaderboardPage(string leaderboardId, int startIndex, int endIndex, SortOrder sortOrder) =>
        _api.Get<GroupLeaderboard>(Service, "GetGlobalLeaderboardPage", new { leaderboardId, sortOrder, startIndex, endIndex });

    /// <summary>
    /// Shares its operation with the page of players by version, and again differs only in the
    /// record.
    /// </summary>
    public Promise<GroupLeaderboard?> GetGroupGlobalLeaderboardPageAtVersion(
        string leaderboardId, int startIndex, int endIndex, int version, SortOrder sortOrder) =>
        _api.Get<GroupLeaderboard>(Service, "GetGlobalLeaderboardPageByVersion", new { leaderboardId, sortOrder, startIndex, endIndex, version });

    /// <summary>
    /// No player is named in the arguments: the view is built around whoever is logged in. With 2
    /// before and 3 after, it asks for up to six entries, the player's own included.
    /// </summary>
    public Promise<PlayerLeaderboard?> GetLatestPlayerGlobalLeaderboardView(string leaderboardId, int beforeCount, int afterCount, SortOrder sortOrder) =>
        _api.Get<PlayerLeaderboard>(Service, "GetGlobalLeaderboardView", new { leaderboardId, sortOrder, beforeCount, afterCount });

    public Promise<PlayerLeaderboard?> GetPlayerGlobalLeaderboardViewByVersion(
        string leaderboardId, int beforeCount, int afterCount, int version, SortOrder sortOrder) =>
        _api.Get<PlayerLeaderboard>(Service, "GetGlobalLeaderboardViewByVersion", new { leaderboardId, sortOrder, beforeCount, afterCount, version });

    /// <summary>
    /// Takes neither range nor order, unlike pages and views.
    /// </summary>
    public Promise<SocialLeaderboard?> GetLatestSocialLeaderboard(string leaderboardId) =>
        _api.Get<SocialLeaderboard>(Service, "GetSocialLeaderboard", new { leaderboardId, replaceName = false });

    public Promise<SocialLeaderboard?> GetSocialLeaderboardByVersion(string leaderboardId, int version) =>
        _api.Get<SocialLeaderboard>(Service, "GetSocialLeaderboardByVersion", new { leaderboardId, replaceName = false, version });

    /// <summary>
    /// Lists players, not groups: groupId chooses whose members are compared. The answer names its
    /// entries differently from GetSocialLeaderboard, hence the record of its own.
    /// </summary>
    public Promise<GroupSocialLeaderboard?> GetLatestGroupSocialLeaderboard(string leaderboardId, string groupId) =>
        _api.Get<GroupSocialLeaderboard>(Service, "GetGroupSocialLeaderboard", new { leaderboardId, groupId });

    public Promise<GroupSocialLeaderboard?> GetGroupSocialLeaderboardByVersion(string leaderboardId, string groupId, int version) =>
        _api.Get<GroupSocialLeaderboard>(Service, "GetGroupSocialLeaderboardByVersion", new { leaderboardId, groupId, version });

    /// <summary>
    /// The group named by groupId stands in the middle, where the player's view has the player.
    /// </summary>
    public Promise<GroupLeaderboard?> GetLatestGroupLeaderboardView(
        string leaderboardId, string groupId, int beforeCount, int afterCount, SortOrder sortOrder) =>
        _api.Get<GroupLeaderboard>(Service, "GetGroupLeaderboardView", new { leaderboardId, groupId, sortOrder, beforeCount, afterCount });

    public Promise<GroupLeaderboard?> GetGroupLeaderboardViewByVersion(
        string leaderboardId, string groupId, int beforeCount, int afterCount, int version, SortOrder sortOrder) =>
        _api.Get<GroupLeaderboard>(Service, "GetGroupLeaderboardViewByVersion", new { leaderboardId, groupId, version, sortOrder, beforeCount, afterCount });

    /// <summary>
    /// Answers the list of versions with their start and end, and no scores.
    /// </summary>
    public Promise<LeaderboardVersions?> GetGlobalLeaderboardVersions(string leaderboardId) =>
        _api.Get<LeaderboardVersions>(Service, "GetGlobalLeaderboardVersions", new { leaderboardId });

    /// <summary>
    /// Uses Get where the posts use Do, because the answer tells how many scores were removed. The
    /// version must be named; there is no form for the newest.
    /// </summary>
    public Promise<RemovePlayerScoreResponse?> RemovePlayerScore(string leaderboardId, int version) =>
        _api.Get<RemovePlayerScoreResponse>(Service, "RemovePlayerScore", new { leaderboardId, version });

    /// <summary>
    /// The promise tells only that the post is done. To show the new rank, read a view afterwards.
    /// </summary>
    public Promise PostScoreToLeaderboard(string leaderboardId, long score) => _api.Do(Service, "PostScoreToLeaderboard", new { leaderboardId, score });

    /// <summary>
    /// The score is an int here, so it ends at 2147483647, while the posts for players take a long.
    /// </summary>
    public Promise PostScoreToGroupLeaderboard(string leaderboardId, string groupId, int score) =>
        _api.Do(Service, "PostScoreToGroupLeaderboard", new { leaderboardId, groupId, score });

    /// <summary>Makes the leaderboard when it is not there.</summary>
    /// <param name="rotationResetUtc">Milliseconds since 1970. By default never.</param>
    public Promise PostScoreToDynamicLeaderboard(
        string leaderboardId, long score, SocialLeaderboardType leaderboardType = SocialLeaderboardType.HIGH_VALUE,
        RotationType rotationType = RotationType.NEVER, ulong rotationResetUtc = 253402300799999, int retainedCount = 1) =>
        _api.Do(Service, "PostScoreToDynamicLeaderboardUTC",
            new { leaderboardId, score, leaderboardType, rotationType, rotationResetUtc, retainedCount });

    /// <summary>
    /// The answer can name two leaderboards, the group's and the players'.
    /// </summary>
    public Promise<PostGroupEventScoreCompetitiveResponse?> PostGroupEventScoresCompetitive(string groupId, string eventName, long score) =>
        PostGroupEventScores<PostGroupEventScoreCompetitiveResponse>("clanevent/PostGroupEventScores_Competitive", groupId, eventName, score);

    /// <summary>
    /// The answer names the players' leaderboard only, which is why it has its own record.
    /// </summary>
    public Promise<PostGroupEventScoreCooperativeResponse?> PostGroupEventScoresCooperative(string groupId, string eventName, long score) =>
        PostGroupEventScores<PostGroupEventScoreCooperativeResponse>("clanevent/PostGroupEventScores_Cooperative", groupId, eventName, score);

    /// <summary>
    /// For scripts of the game's own. T has to fit what the script answers, since the name of the
    /// script is plain text and nothing ties the two together.
    /// </summary>
    public Promise<T?> PostGroupEventScores<T>(string scriptName, string groupId, string eventName, long score) =>
        Scripts.RunDataScript<T>(scriptName, new PostGroupEventScoresRequest(groupId, eventName, score));

    /// <summary>
    /// For scripts whose answer does not matter. Leaving the type argument out of a call chooses
    /// this method without an error, and the answer is then lost.
    /// </summary>
    public Promise PostGroupEventScores(string scriptName, string groupId, string eventName, long score) =>
        Scripts.RunScript(scriptName, new PostGroupEventScoresRequest(groupId, eventName, score));

    /// <summary>
    /// Names no event, unlike the other scripts: the group and the score are all that is sent.
    /// </summary>
    public Promise PostGroupFinalScores(string groupId, long score) =>
        Scripts.RunScript("clanevent/PostGroupFinalScores", new PostGroupFinalScoresRequest(groupId, score));
}

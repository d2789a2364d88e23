using QN.BrainCloudSupport.Dto;
using QN.BrainCloudSupport.Leaderboard;

namespace QN.BrainCloudSupport.Tournament;

/// <summary>Tournaments in divisions: join one, and post scores to the leaderboard that it answers.</summary>
public sealed class TournamentService(IJsonSerializer serializer)
{
    private const string Service = "BrainCloudTournament";

    private readonly ApiCallRunner _api = new(serializer);

    public Promise<GetMyDivisionsResult?> GetMyDivisions() => _api.Get<GetMyDivisionsResult>(Service, "GetMyDivisions", new { });

    /// <summary>Answers the id of the division's leaderboard.</summary>
    public async Promise<string?> JoinDivision(string divisionSetId, string tournamentTemplate, int initialScore) =>
        (await _api.Get<JoinDivisionResult>(Service, "JoinDivision",
            new { divSetId = divisionSetId, tournamentCode = tournamentTemplate, initialScore = (long)initialScore }))!
        .leaderboardId;

    /// <param name="time">When the round began, in UTC.</param>
    public Promise PostTournamentScore(string leaderboardId, int score, DateTime time) =>
        _api.Do(Service, "PostTournamentScoreUTC", new { leaderboardId, score = (long)score, roundStartTimeUTC = TimeUtils.ConvertToUnixMsTimestamp(time) });

    /// <summary>Answers the scores around the one that was posted.</summary>
    /// <inheritdoc cref="PostTournamentScore"/>
    public Promise<PostScoresWithResult?> PostTournamentScoreWithResults(
        string leaderboardId, int score, DateTime time, SortOrder sortOrder, int beforeCount, int afterCount, Dictionary<string, object?>? additionalData) =>
        _api.Get<PostScoresWithResult>(Service, "PostTournamentScoreWithResultsUTC", new
        {
            leaderboardId,
            score = (long)score,
            jsonData = additionalData == null ? null : serializer.ToJson(additionalData, true),
            roundStartTimeUTC = TimeUtils.ConvertToUnixMsTimestamp(time),
            sort = sortOrder,
            beforeCount,
            afterCount,
            initialScore = (long)score,
        });

    /// <inheritdoc cref="PostTournamentScoreWithResults(string, int, DateTime, SortOrder, int, int, Dictionary{string, object?}?)"/>
    public Promise<PostScoresWithResult?> PostTournamentScoreWithResults(
        string leaderboardId, int score, DateTime time, SortOrder sortOrder, Dictionary<string, object?>? additionalData) =>
        PostTournamentScoreWithResults(leaderboardId, score, time, sortOrder, int.MaxValue, int.MaxValue, additionalData);
}

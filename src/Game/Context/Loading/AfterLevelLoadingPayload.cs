namespace Tillory.Service.Loading;

/// <summary>Tells the scene after a level how that level ended.</summary>
public sealed class AfterLevelLoadingPayload(AfterLevelLoadingPayload.LevelResultPayload? levelResult) : ILoadingPayload
{
    public bool HasLevelResult => levelResult != null;
    public LevelId? LevelId => levelResult?.LevelId;

    /// <summary>The level was won.</summary>
    public bool LevelResult => levelResult is { LevelWon: true };

    public bool DoubleRewardReceived => levelResult is { DoubleRewardReceived: true };

    /// <summary>This level's end has had its ad.</summary>
    public bool AfterLevelAdWatched => levelResult is { AfterLevelAdWatched: true };

    public static AfterLevelLoadingPayload FromLevel(LevelId levelId, bool levelWon, bool doubleRewardReceived, bool afterLevelAdWatched) =>
        new(new LevelResultPayload(levelId, levelWon, doubleRewardReceived, afterLevelAdWatched));

    public sealed record LevelResultPayload(LevelId LevelId, bool LevelWon, bool DoubleRewardReceived, bool AfterLevelAdWatched);
}

namespace Tillory.Core.Controller;

public sealed partial class BoostersController
{
    /// <inheritdoc cref="BoosterTypes.IsPreGame"/>
    public static bool IsBoosterTypePreGameBooster(BoosterType type) => type.IsPreGame();

    /// <param name="limitLossReason">The limit that lost the level, if one did.</param>
    public static LoseBoosterType GetLoseBoosterType(LevelLimitType limitLossReason, LevelType levelType) => (limitLossReason, levelType) switch
    {
        (not LevelLimitType.None, _) => LoseBoosterType.SecondChance,
        (_, LevelType.Time) => LoseBoosterType.Time,
        (_, LevelType.Visitors) => LoseBoosterType.Customers,
        _ => LoseBoosterType.Unknown,
    };

    /// <summary>Only for a hard level, or when upgrades are missing for it.</summary>
    public BoosterType GetRecommendedBoosterBeforeLevel(LevelId levelId) => GetRecommendedBoosterBeforeLevel(levelId, progress.GetLevelTries(levelId));

    /// <inheritdoc cref="GetRecommendedBoosterBeforeLevel(LevelId)"/>
    public BoosterType GetRecommendedBoosterBeforeLevel(LevelId levelId, int tries)
    {
        if (!levelId.IsRegular || farm.GetLevelInfoById(levelId) is not { } level) return BoosterType.Unknown;
        bool isHard = level.DifficultyGrade != LevelDifficultyGrade.Normal;
        return isHard || HasUpgradeDeficit ? FindRecommendedBooster(levelId, level, tries) : BoosterType.Unknown;
    }

    public BoosterType GetRecommendedBoosterAfterLose(LevelId levelId)
    {
        LevelInfo? level = levelId.IsEndless ? progress.GetNextEndlessLevelInfo() : farm.GetLevelInfoById(levelId);
        return level == null ? BoosterType.Unknown : FindRecommendedBooster(levelId, level, progress.GetLevelTries(levelId));
    }

    private bool HasUpgradeDeficit =>
        progress.NextLevelId is { IsRegular: true } next && upgrades.GetRecommendedUpgrades(next).Count >= defs.BoostersRecomUpgradeDeficit;

    private BoosterType FindRecommendedBooster(LevelId levelId, LevelInfo level, int tries)
    {
        BoosterRecommendationLevelInfo? rule = defs.PreLevelBoosterRecommendations.LevelInfos.Find(rule =>
            rule.LevelTarget == level.TargetInfo.Type && rule.Timer == level.Timer && IsForLimits(rule, level.Limits)
            && tries >= rule.MinAttempts && tries <= rule.MaxAttempts);
        if (rule != null) return IsBoosterUnlocked(rule.BoosterType) ? rule.BoosterType : BoosterType.Unknown;
        Log.TraceErrorFormat(FarmLogTag.State, "BoostersController.FindRecommendedBooster: can't find recommended booster for level '{0}'", levelId);
        return BoosterType.Unknown;
    }

    private static bool IsForLimits(BoosterRecommendationLevelInfo rule, List<LevelLimitType> limits) =>
        rule.LevelLimitType == LevelLimitType.None ? limits.Count == 0 : limits is [var limit] && limit == rule.LevelLimitType;
}

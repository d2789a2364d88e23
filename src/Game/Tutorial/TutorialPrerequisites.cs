using System.Diagnostics.CodeAnalysis;

namespace Tillory.Tutorial;

/// <summary>Looks whether everything is as a lesson wants it before it begins.</summary>
internal sealed class TutorialPrerequisites(TutorialManager manager)
{
    private readonly GameState _state = GameState.Instance;

    private readonly TownPrerequisites _town = new(
        GameState.Instance.MetaController, GameState.Instance.BalanceController, GameState.Instance.CollectiblesController);

    private LevelId? NextLevel => _state.ProgressController.NextLevelId;
    private StrikeEventController Road => _state.StrikeEventController;
    private bool HoldsBurnedFood => manager.Farm is { Farmer.HoldsBurnedFood: true };

    private static bool HasBurnedFood => Scenes.FindAll<FoodPlace>()
        .Exists(static place => place is { HasFood: true, CurFood.BaseFoodStage: FoodStage.Overcooked });

    public bool AreMet(TutorialDesc lesson) => lesson.Prerequisites.TrueForAll(needed => IsMet(needed, lesson.TutorialName));

    /// <summary>The first step from this one on that is still to be done, or -1.</summary>
    public int FindStep(TutorialDesc lesson, int from) =>
        lesson.Steps.FindIndex(from, step => step.DoneWhen is not { } done || !IsMet(done, lesson.TutorialName));

    private bool IsMet(TutorialPrerequisite needed, string lesson) => needed.Type switch
    {
        TutorialPrerequisiteType.FarmerCanTakeItem => manager.Farm is { } farm ? farm.Farmer.CanTakeItem
            : Fail("Trying to start tutorial '{0}' when not init with Farmer, can't check prerequisite '{1}'", lesson, needed.Type),
        TutorialPrerequisiteType.HasBurnedFood => HasBurnedFood,
        TutorialPrerequisiteType.HoldsBurnedFood => HoldsBurnedFood,
        TutorialPrerequisiteType.CanTrashBurnedFood => HoldsBurnedFood || HasBurnedFood && manager.Farm is { Farmer.CanTakeItem: true },
        TutorialPrerequisiteType.BoosterUnlockLevel => TryReadBooster(needed, out BoosterType type) && NextLevel is { } next
            && _state.BoostersController.IsBoosterUnlockLevel(type, next),
        TutorialPrerequisiteType.IsBoosterUnlocked => TryReadBooster(needed, out BoosterType type) && _state.BoostersController.IsBoosterUnlocked(type),
        TutorialPrerequisiteType.IsBoosterActive => TryReadBooster(needed, out BoosterType type) && _state.LevelController.IsBoosterActive(type),
        TutorialPrerequisiteType.IsBoosterNotActive => TryReadBooster(needed, out BoosterType type) && !_state.LevelController.IsBoosterActive(type),
        TutorialPrerequisiteType.PlayerHasBooster => TryReadBooster(needed, out BoosterType type) && _state.BoostersController.HasBooster(type),
        TutorialPrerequisiteType.NextLevelTargetType => FindNextLevel() is { } level && IsSame(level.TargetInfo.Type.ConvertToString(), needed),
        TutorialPrerequisiteType.NextLevelDifficultyGrade => FindNextLevel() is { } level
            && IsSame((_state.ProgressController.IsLastRegularLevelWon ? LevelDifficultyGrade.Normal : level.DifficultyGrade).ConvertToString(), needed),
        TutorialPrerequisiteType.NextLevelHasOnlyLimit => FindNextLevel() is { Limits: [var limit] } && IsSame(limit.ConvertToString(), needed),
        TutorialPrerequisiteType.NextLevelIdIs => LevelId.FromString(needed.Param) is { IsValid: true } level && level == NextLevel,
        TutorialPrerequisiteType.NextLevelAttemptsMoreThan => TryReadNumber(needed, out int number) && NextLevel is { } next
            && _state.ProgressController.GetLevelTries(next) > number,
        TutorialPrerequisiteType.NextLevelAttemptsEquals => TryReadNumber(needed, out int number) && NextLevel is { } next
            && _state.ProgressController.GetLevelTries(next) == number,
        TutorialPrerequisiteType.NotAllLevelsCompleted => !_state.ProgressController.IsLastRegularLevelWon,
        TutorialPrerequisiteType.CurLevelHasNotLimit => HasNotLimit(needed),
        TutorialPrerequisiteType.IsTutorialNotComplete => !_state.TutorialController.IsTutorialFinished(needed.Param),
        TutorialPrerequisiteType.CanBuyFirstRecommendedUpgrade => CanBuyFirstRecommendedUpgrade(),
        TutorialPrerequisiteType.UpgradeAcquired => TryReadUpgrade(needed, out string? upgrade, out int level) && HasUpgrade(upgrade, level),
        TutorialPrerequisiteType.UpgradeNotAcquired => TryReadUpgrade(needed, out string? upgrade, out int level) && !HasUpgrade(upgrade, level),
        TutorialPrerequisiteType.HasNonFirstRecommendedUpgrade => HasNonFirstRecommendedUpgrade(),
        TutorialPrerequisiteType.PlayerBoughtUpgradesBefore => _state.FarmController.GetOrderedFarmNames()
            .Exists(_state.UpgradesController.IsAnyUpgradeOnFarmAcquired),
        TutorialPrerequisiteType.IsAnyBoosterShieldAffectedTutorialUnlockedOnCurLevel => _state.LevelController.CurLevelId is { } level
            && (level.IsEndless
                ? _state.UpgradesController.IsAnyAffectedByTractorUpgradeUnlockedEndless(level)
                : _state.UpgradesController.IsAnyAffectedByTractorUpgradeUnlocked(level.FarmName)),
        TutorialPrerequisiteType.FeatureEnabled => _state.DefsController.GetFeature(needed.Param),
        TutorialPrerequisiteType.FeatureDisabled => !_state.DefsController.GetFeature(needed.Param),
        TutorialPrerequisiteType.StartApplicationVersionIsLess => HasBegunBefore(needed),
        TutorialPrerequisiteType.StrikeEventFirstWin => Road is { ActiveEventIsPlayable: true, ActiveEventCurLevelIndex: 1, IsLastAttemptWon: true },
        TutorialPrerequisiteType.StrikeEventFirstLose => Road is { ActiveEventIsPlayable: true, IsLastAttemptFailed: true },
        TutorialPrerequisiteType.StrikeEventCurLevelIndexEquals => TryReadNumber(needed, out int number)
            && Road.ActiveEventIsPlayable && Road.ActiveEventCurLevelIndex == number,
        TutorialPrerequisiteType.CurrentSceneName => manager.CurrentSceneName.ToString() == needed.Param,
        TutorialPrerequisiteType.ActivePlayWindowRegularLevel => Scenes.Find<PlayWindow>() is { NextLevelId.IsRegular: true },
        >= TutorialPrerequisiteType.MetaCanRestoreRestorationStep => _town.IsMet(needed),
        _ => false,
    };

    private static bool Fail([StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments)
    {
        Log.TraceErrorFormat(FarmLogTag.Tutorial, format, arguments);
        return false;
    }

    private static bool IsSame(string text, TutorialPrerequisite needed) => text.Equals(needed.Param, StringComparison.OrdinalIgnoreCase);

    private static bool HasParam(TutorialPrerequisite needed) =>
        needed.Param.Length > 0 || Fail("TutorialManager.CheckPrerequisites: param for prerequisite type '{0}' is null or empty", needed.Type);

    private static bool TryReadBooster(TutorialPrerequisite needed, out BoosterType type) =>
        BaseEnumFactory<BoosterType>.TryParse(needed.Param, out type, BoosterType.Unknown, silent: true) && type != BoosterType.Unknown
        || Fail("Invalid {0} prerequisite param '{1}', expected valid BoosterType", needed.Type, needed.Param);

    private static bool TryReadNumber(TutorialPrerequisite needed, out int number) =>
        needed.Param.TrySafeParseToInt(out number) || Fail("Can't parse parameter for prerequisite '{0}': '{1}'", needed.Type, needed.Param);

    private static bool TryReadUpgrade(TutorialPrerequisite needed, [NotNullWhen(true)] out string? upgrade, out int level)
    {
        upgrade = null;
        level = 0;
        if (!HasParam(needed)) return false;
        if (needed.Pair is not { } pair || !pair.Second.TrySafeParseToInt(out level))
            return Fail("TutorialManager.CheckPrerequisites: unexpected prerequisite param format '{0}' for type '{1}'", needed.Param, needed.Type);
        upgrade = pair.First;
        return true;
    }

    private bool HasBegunBefore(TutorialPrerequisite needed)
    {
        if (!HasParam(needed)) return false;
        return VersionInfo.FromString(needed.Param) is { } version
            ? VersionInfo.FromString(_state.AnalyticsController.StartApplicationVersion) < version
            : Fail("TutorialManager.CheckPrerequisites: invalid param version string '{0}' for prerequisite '{1}'", needed.Param, needed.Type);
    }

    private LevelInfo? FindNextLevel()
    {
        LevelInfo? level = NextLevel is { IsEndless: true }
            ? _state.ProgressController.GetNextEndlessLevelInfo()
            : _state.FarmController.GetLevelInfoById(NextLevel);
        if (level == null) Fail("Can't get level info for level '{0}'", NextLevel);
        return level;
    }

    private bool HasNotLimit(TutorialPrerequisite needed)
    {
        if (manager.Farm is not { } farm) return Fail("Prerequisite CurLevelHasNotLimit is supposed to be used on farm scene");
        return BaseEnumFactory<LevelLimitType>.TryParse(needed.Param, out LevelLimitType limit, silent: true)
            ? !farm.CurLevelInfoProvider.LevelLimits.Contains(limit)
            : Fail("Can't parse param '{0}' to LevelLimitType", needed.Param);
    }

    private bool HasUpgrade(string upgrade, int level) => NextLevel is { } next
        && _state.UpgradesController.IsUpgradeLevelAcquired(next.FarmName, upgrade, level)
        && _state.UpgradesController.IsUpgradeLevelUnlocked(upgrade, level, next);

    /// <summary>The shop can be used before this level.</summary>
    private bool HasShop([NotNullWhen(true)] LevelId? level) =>
        _state.UpgradesController.IsPaidUpgradesEnabled && level is { IsRegular: true } && _state.UpgradesController.IsUpgradesShopUnlocked(level);

    private bool CanBuyFirstRecommendedUpgrade()
    {
        if (!HasShop(NextLevel) || _state.FarmController.GetFarmIndexByName(NextLevel.FarmName) != 0) return false;
        string farm = NextLevel.FarmName;
        return _state.UpgradesController.GetFirstRecommendedUpgrade(farm) is ({ } upgrade, var level)
            && !_state.UpgradesDeliveryController.IsDeliveryInProgress(farm, upgrade)
            && _state.UpgradesController.CanUpgrade(farm, upgrade)
            && level == _state.UpgradesController.GetCurUpgradeLevel(farm, upgrade) + 1
            && _state.BalanceController.IsEnoughSoft(_state.UpgradesController.GetUpgradeLevelPrice(farm, upgrade, level));
    }

    private bool HasNonFirstRecommendedUpgrade()
    {
        if (!HasShop(NextLevel) || _state.UpgradesController.GetRecommendedUpgrades(NextLevel) is not [var first, ..]) return false;
        string farm = NextLevel.FarmName;
        return _state.FarmController.GetFarmIndexByName(farm) != 0 || first != _state.UpgradesController.GetFirstRecommendedUpgrade(farm).Upgrade
            || _state.UpgradesDeliveryController.IsDeliveryInProgress(farm, first);
    }
}

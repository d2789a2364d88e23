using System.Globalization;

namespace Tillory.Manager;

/// <summary>Watches one level, and tells analytics how it began and how it ended. To send more of a lost level, add it to <see cref="AddCommon"/>.</summary>
public sealed class FarmAnalyticsManager : IDisposable
{
    private readonly GameState _state;
    private readonly BaseCurLevelInfoProvider _level;
    private readonly FarmManager _farm;
    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<BoosterType, int> _usedBoosters = BoosterTypes.All.ToDictionary(static type => type, static _ => 0);

    private readonly Dictionary<LoseBoosterType, int> _usedLoseBoosters = new()
    {
        [LoseBoosterType.Customers] = 0,
        [LoseBoosterType.Time] = 0,
        [LoseBoosterType.SecondChance] = 0,
    };

    private readonly HashSet<BoosterType> _usedUnlimitedBoosters = [];

    /// <summary>Of this level. The player's progress goes on to the next one before the end is told.</summary>
    private readonly EndlessPlace _endlessPlace;

    /// <summary>Which try at this level it is. Counted at its beginning: at its end others have counted on already, or not yet.</summary>
    private readonly int _attempt;

    private bool _levelFinished, _levelSuspendedEventSent, _adBoosterUsed;
    private int _limitLoseBoostersUsedCount, _loseBoostersUsedCount, _softOnBoostersSpent;
    private int _customersServed, _customersLost, _panicButtonRecommendedUsed;

    public FarmAnalyticsManager(GameState state, BaseCurLevelInfoProvider level, FarmManager farm)
    {
        (_state, _level, _farm) = (state, level, farm);
        ProgressController progress = state.ProgressController;
        _endlessPlace = new EndlessPlace(
            progress.EndlessLevelBlockIndex, progress.EndlessTotalFarmIndex, progress.EndlessLevelIndex, progress.EndlessTotalLevelIndex);
        _attempt = Level.IsStrikeEvent ? state.StrikeEventController.GetActiveEventLevelTries(Level.LevelIndex) + 1 : progress.GetLevelTries(Level);
        _subscriptions.Add<LevelStarted>(_ => OnLevelStarted());
        _subscriptions.Add<LevelFinished>(OnLevelFinished);
        _subscriptions.Add<PaidLoseBoosterUsed>(used => _softOnBoostersSpent += used.SoftSpent);
        _subscriptions.Add(farm.OnBoosterUsed, used => CountBooster(used.Type, used.Context));
        _subscriptions.Add(farm.OnAdBoosterUsed, _ => _adBoosterUsed = true);
        _subscriptions.Add(farm.OnLoseBoosterUsed, OnLoseBoosterUsed);
        _subscriptions.Add(farm.OnRecommendedPanicButtonUsed, () => _panicButtonRecommendedUsed++);
        _subscriptions.Add(farm.OnVisitorLeft, OnVisitorLeft);
        _subscriptions.Add(GamePauseWatcher.Instance.OnPause, OnPause);
        // Nobody minimises a window before closing it.
        _subscriptions.Add(GamePauseWatcher.Instance.OnQuit, () => OnPause(inPause: true));
    }

    private enum LevelFinishReason
    {
        LevelWon,
        LevelLost,
        QuitToMenu,
    }

    private LevelId Level => _level.LevelId;

    private int FarmIndex => _state.FarmController.GetFarmOrder(Level.FarmName);

    /// <summary>The test in which the player has other levels. Empty for none.</summary>
    private string Balance
    {
        get
        {
            string variant = _state.ABTestController.GetActiveConfigVariantOverride(Level.IsEndless ? "EndlessFarmConfig" : "FarmLevelsConfig", Level.FarmName);
            return variant == Level.FarmName ? "" : variant;
        }
    }

    /// <summary>How many levels the player has won, those behind the last farm included.</summary>
    private int LevelsWon => _state.ProgressController.NextRegularLevelId.GlobalIndex + _state.ProgressController.EndlessTotalLevelIndex;

    private int UsedBoostersTotal => _usedBoosters.Values.Sum();

    public void Dispose() => _subscriptions.End();

    private static void Tell(IAnalyticsEvent told) => EventManager.Fire(told);

    private static string ToText<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();

    private void CountBooster(BoosterType type, LevelBoosterContextType context)
    {
        _usedBoosters[type] = _usedBoosters.GetValueOrDefault(type) + 1;
        if (context == LevelBoosterContextType.Regular) _softOnBoostersSpent += GetBoosterPrice(type);
    }

    private int GetBoosterPrice(BoosterType type) =>
        _state.BoostersController.GetBoosterInfos().FirstOrDefault(info => info.BoosterType == type) is { BuyAmount: > 0 } known
            ? known.PriceSoft / known.BuyAmount
            : 0;

    private void OnLoseBoosterUsed(LevelLimitType limit)
    {
        _usedLoseBoosters[BoostersController.GetLoseBoosterType(limit, _level.LevelType)]++;
        if (limit == LevelLimitType.None) _loseBoostersUsedCount++;
        else _limitLoseBoostersUsedCount++;
    }

    private void OnVisitorLeft(bool isSatisfied)
    {
        if (isSatisfied) _customersServed++;
        else _customersLost++;
    }

    private void OnLevelStarted()
    {
        foreach (ActiveLevelBooster booster in _state.LevelController.ActiveLevelBoosters)
        {
            CountBooster(booster.BoosterType, booster.ContextType);
            _adBoosterUsed |= booster.ContextType == LevelBoosterContextType.Ad;
            if (booster.ContextType == LevelBoosterContextType.Unlimited) _usedUnlimitedBoosters.Add(booster.BoosterType);
        }
        bool isRecommended = _state.LevelController.RecommendedPreLevelBoosterActive;
        var boosters = new UsedBoosters(_usedBoosters, _usedUnlimitedBoosters, UsedBoostersTotal, _softOnBoostersSpent);
        if (Level.IsRegular)
        {
            (int efficiency, int money) = UpgradeShares.GetRecommendedUpgradesAnalytics(Level, _level.GetCurUpgradeLevel, _state.UpgradesController);
            Tell(new RegularLevelStarted(
                FarmIndex, Level, _level.DifficultyGrade, _attempt, _adBoosterUsed, isRecommended, boosters, efficiency, money, Balance));
        }
        else if (Level.IsEndless)
            Tell(new EndlessLevelStarted(FarmIndex, Level, _endlessPlace, LevelsWon, _attempt, isRecommended, boosters, Balance));
        else if (Level.IsStrikeEvent)
        {
            StrikeEventController road = _state.StrikeEventController;
            Tell(new EventLevelStarted(road.ActiveEventId, road.ActiveEventTries, road.ActiveEventCurLevelIndex,
                road.GetActiveEventLevelTries(road.ActiveEventCurLevelIndex), Level.FarmName, isRecommended, boosters));
        }
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        LevelFinishReason reason = finished.LevelWon ? LevelFinishReason.LevelWon
            : finished.Preemptively ? LevelFinishReason.QuitToMenu : LevelFinishReason.LevelLost;
        if (CreateFinish(reason) is { } told)
        {
            AddCommon(told, reason, finished.LimitLossReason);
            if (reason == LevelFinishReason.LevelWon) AddCollectiblesReceived(told);
            Tell(told);
        }
        if (finished.LevelWon && Level.IsRegular) TellMilestone();
        _state.AnalyticsController.UpdateProgressProperties();
        _levelFinished = true;
    }

    private AnalyticsEvent? CreateFinish(LevelFinishReason reason)
    {
        (int efficiency, int money) = UpgradeShares.GetUpgradesAnalytics(Level, _state.UpgradesController);
        StrikeEventController road = _state.StrikeEventController;
        return (Level.Type, reason) switch
        {
            (LevelIdType.Regular, LevelFinishReason.LevelWon) => new LevelWon(FarmIndex, Level.LevelIndex, efficiency, money,
                _farm.LevelReward!.Info.Soft, _panicButtonRecommendedUsed),
            (LevelIdType.Regular, LevelFinishReason.LevelLost) => new LevelLost(FarmIndex, Level.LevelIndex, efficiency, money, _panicButtonRecommendedUsed),
            (LevelIdType.Regular, _) => new LevelQuit(FarmIndex, Level.LevelIndex, efficiency, money, _panicButtonRecommendedUsed),
            (LevelIdType.Endless, LevelFinishReason.LevelWon) => new EndlessLevelWon(FarmIndex, Level.LevelIndex, _endlessPlace, efficiency, money,
                _panicButtonRecommendedUsed, _level.GetLevelSuns()),
            (LevelIdType.Endless, LevelFinishReason.LevelLost) =>
                new EndlessLevelLost(FarmIndex, Level.LevelIndex, _endlessPlace, efficiency, money, _panicButtonRecommendedUsed),
            (LevelIdType.Endless, _) => new EndlessLevelQuit(FarmIndex, Level.LevelIndex, _endlessPlace, efficiency, money, _panicButtonRecommendedUsed),
            (LevelIdType.StrikeEvent, LevelFinishReason.LevelWon) => new EventLevelWon(road.ActiveEventId, road.ActiveEventTries),
            (LevelIdType.StrikeEvent, LevelFinishReason.LevelLost) => new EventLevelLost(road.ActiveEventId, road.ActiveEventTries),
            (LevelIdType.StrikeEvent, _) => new EventLevelQuit(road.ActiveEventId, road.ActiveEventTries),
            _ => null,
        };
    }

    /// <summary>What is told of the end of every level.</summary>
    private void AddCommon(AnalyticsEvent told, LevelFinishReason reason, LevelLimitType limit)
    {
        if (!Level.IsStrikeEvent) told.Add("balance", Balance);
        told.Add("attempt", _attempt);
        foreach ((BoosterType type, int count) in _usedBoosters)
        {
            string name = FarmAnalyticsHelper.GetBoosterTypeString(type)!;
            bool isUnlimited = BoostersController.IsBoosterTypePreGameBooster(type) && _usedUnlimitedBoosters.Contains(type);
            if (BoostersController.IsBoosterTypePreGameBooster(type)) told.Add($"time_{name}_used", isUnlimited ? 1 : 0);
            told.Add(name + "_used", isUnlimited ? 0 : count);
        }
        told.Add("boosts_used", _limitLoseBoostersUsedCount + _loseBoostersUsedCount + UsedBoostersTotal);
        told.Add("ad_boost_used", _adBoosterUsed);
        told.Add("closeness", _level.LevelTargetCount == 0 ? 0 : (int)MathF.Round(_farm.CurLevelTargetProgress * 100f / _level.LevelTargetCount));
        told.Add("farm_name", Level.FarmName);
        told.Add("level_goal", ToText(_level.LevelTargetType));
        told.Add("level_limit", _level.LevelLimits.Count == 0 ? "none" : string.Join(',', _level.LevelLimits.Select(ToText)));
        told.Add("level_number", NumberOfLevel(reason == LevelFinishReason.LevelWon));
        told.Add("level_type", ToText(_level.LevelType));
        foreach ((LoseBoosterType type, int count) in _usedLoseBoosters) told.Add(FarmAnalyticsHelper.GetLoseBoosterTypeString(type) + "_used", count);
        told.Add("post_level_boost_used", _loseBoostersUsedCount);
        told.Add("retry_boost_used", _limitLoseBoostersUsedCount);
        if (reason == LevelFinishReason.LevelLost) told.Add("reason", limit == LevelLimitType.None ? "target" : limit.ToString());
        if (reason == LevelFinishReason.QuitToMenu) told.Add("reason", "QuitToMenu");
        told.Add("spawn", _level.LevelParameters.VisitorSpawn.Sec);
        told.Add("spent_boosts_in_soft", _softOnBoostersSpent);
        told.Add("timer", _level.LevelType == LevelType.Time ? _farm.LevelTimeLeft : -1f);
        told.Add("wait", _level.LevelParameters.VisitorWait.Sec);
        if (Level.IsRegular) told.Add("rank", _level.DifficultyGrade.ToString());
        told.Add("customers_served", _customersServed);
        told.Add("customers_lost", _customersLost);
    }

    /// <summary>The player's progress knows of a win already: the session has told it before anybody else.</summary>
    private int NumberOfLevel(bool isWon) => Level.Type switch
    {
        LevelIdType.Regular => Level.GlobalIndex + 1,
        LevelIdType.Endless => LevelsWon + (isWon ? 0 : 1),
        LevelIdType.StrikeEvent => Level.LevelIndex + 1,
        _ => -1,
    };

    private void AddCollectiblesReceived(AnalyticsEvent told)
    {
        foreach (RewardCollectibleInfo collectible in _farm.LevelReward!.Info.Collectibles)
            if (collectible.Amount >= 1)
                told.Add($"collectibles_{collectible.CollectibleType}_received", collectible.Amount.ToString(CultureInfo.InvariantCulture));
    }

    private void TellMilestone()
    {
        if (AdjustAnalyticsWrapper.LevelWonLevelNumbers.Contains(LevelsWon)) GameAnalytics.Instance.Adjust.LogEvent(AdjustEventNames.LevelWon(LevelsWon));
    }

    private void OnPause(bool inPause)
    {
        if (!inPause || _levelFinished || _levelSuspendedEventSent) return;
        _levelSuspendedEventSent = true;
        if (Level.IsRegular) Tell(new LevelSuspended(FarmIndex, Level.LevelIndex, Balance));
        else if (Level.IsEndless) Tell(new EndlessLevelSuspended(FarmIndex, Level.LevelIndex, _endlessPlace, Balance));
        else if (Level.IsStrikeEvent) Tell(new EventLevelSuspended(_state.StrikeEventController.ActiveEventId, _state.StrikeEventController.ActiveEventTries));
    }
}

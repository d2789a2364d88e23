using System.Globalization;

namespace Tillory.Tutorial;

/// <summary>Begins lessons when something happens. Of those that it could be the most important one begins.</summary>
public sealed class TutorialTriggerWatcher : GameComponent
{
    /// <summary>Those that can begin. One that the player has skipped comes again only after the next start of the game.</summary>
    private readonly List<TutorialDesc> _tutorials = [];

    public required TutorialManager TutorialManager { get; init; }

    protected override void OnStarted()
    {
        Listen<PreLevelStarted>(OnPreLevelStarted);
        Listen<FoodCookingCookingStageChanged>(OnCookingStageChanged);
        Listen<FarmerFoodTaken>(OnFoodTaken);
        Listen<WindowStateChanged>(OnWindowStateChanged);
        Listen<UpgradeDeliveryStarted>(OnDeliveryStarted);
        Listen<EventMapOpened>(OnEventMapOpened);
        Listen<TutorialCacheUpdated>(_ => Refresh());
        Listen(GameState.Instance.TutorialController.OnTutorialReset, Refresh);
        Listen(TutorialManager.OnCutOff, _tutorials.Add);
        Refresh();
    }

    private void Refresh()
    {
        _tutorials.Clear();
        _tutorials.AddRange(GameState.Instance.TutorialController.GetReadyToStartTutorials());
    }

    private void OnPreLevelStarted(PreLevelStarted started)
    {
        if (RunningLesson.IsActive) return;
        string index = started.CurLevelId.LevelIndex.ToString(CultureInfo.InvariantCulture);
        TutorialManager.TriggerExitEvent(TutorialExitTriggerType.PreLevelStarted, index);
        if (started.CurLevelId.IsRegular) TryStart(FindReasons(started.CurLevelId, index), started.CurLevelId.FarmName);
        else if (started.CurLevelId.IsEndless) TryStart(TutorialTriggerType.PreRegularOrEndlessLevelStarted, index);
        else if (FindStrikeEventUpgrade() is { } upgrade) TryStart(TutorialTriggerType.UpgradeUnlocked, upgrade);
    }

    /// <summary>All that is new in a level.</summary>
    private IEnumerable<(TutorialTriggerType Type, string Param)> FindReasons(LevelId level, string index)
    {
        yield return (TutorialTriggerType.PreRegularLevelStarted, index);
        yield return (TutorialTriggerType.PreRegularOrEndlessLevelStarted, index);
        foreach (UpgradeInfo upgrade in GameState.Instance.FarmController.GetUpgradeInfos(level.FarmName) ?? [])
            if (upgrade.UnlockLevel == level.LevelIndex) yield return (TutorialTriggerType.UpgradeUnlocked, upgrade.Name);
        foreach (BoosterInfo booster in GameState.Instance.BoostersController.GetBoosterInfos())
            if (booster.UnlockLevel?.LevelIndex == level.LevelIndex) yield return (TutorialTriggerType.BoosterUnlocked, booster.BoosterType.ConvertToString());
    }

    /// <summary>The machine of this level of the event that the campaign gives first. Null when none is to be explained.</summary>
    private string? FindStrikeEventUpgrade()
    {
        if (TutorialManager.Farm is not { } farm || GameState.Instance.StrikeEventController.ActiveEventCurLevelInfo is not { } level)
        {
            Log.TraceError(FarmLogTag.Tutorial,
                TutorialManager.Farm == null ? "LevelInfoProvider is null" : "StrikeEventController.ActiveEventCurLevelInfo is null");
            return null;
        }
        return level.UpgradeInfos.Where(static info => info is { ShowTutorial: true, UpgradeLevel: >= 0 })
            .Select(info => (info.UpgradeName, UnlockLevel: FindUnlockLevel(farm.CurLevelInfoProvider, info)))
            .Where(static info => info.UnlockLevel != null).OrderBy(static info => info.UnlockLevel).FirstOrDefault().UpgradeName;
    }

    private static int? FindUnlockLevel(BaseCurLevelInfoProvider level, StrikeEventLevelUpgradeInfo info)
    {
        if (level.GetUpgradeInfo(info.UpgradeName) is not { } upgrade) return null;
        // Some machines never get better.
        if (info.UpgradeLevel < Math.Max(upgrade.Levels.Count, 1))
            return upgrade.Levels.Take(info.UpgradeLevel + 1).Skip(1).LastOrDefault(static step => step.UnlockLevel >= 0)?.UnlockLevel ?? upgrade.UnlockLevel;
        Log.TraceErrorFormat(FarmLogTag.Tutorial, "Event level upgrade '{0}' has more levels '{1}' than farm upgrade '{2}'",
            info.UpgradeName, info.UpgradeLevel, upgrade.Levels.Count);
        return null;
    }

    private void OnCookingStageChanged(FoodCookingCookingStageChanged change)
    {
        if (change.CookingStage == CookingStage.Perished) OnFoodSpoiled(change.FoodCooking.CurFoodName);
    }

    /// <summary>Whoever had no hand free when it burnt may have got it for something else.</summary>
    private void OnFoodTaken(FarmerFoodTaken taken)
    {
        if (taken.FoodStage == FoodStage.Overcooked) OnFoodSpoiled(taken.FoodName);
    }

    /// <summary>In a level where nothing may burn there is nothing left to learn.</summary>
    private void OnFoodSpoiled(string food)
    {
        if (TutorialManager.Farm is { FarmManager.IsLevelActive: true } farm && !farm.CurLevelInfoProvider.LevelLimits.Contains(LevelLimitType.NoBurn))
            TryStart(TutorialTriggerType.FoodSpoiled, food);
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        if (change.Window.Window is not { } window) return;
        if (change.State == WindowState.Appear) TryStart(TutorialTriggerType.WindowAppeared, window.GetType().Name);
        else if (change.State is WindowState.Disappear or WindowState.Hidden) TryStart(TutorialTriggerType.WindowClosed, window.GetType().Name);
    }

    private void OnDeliveryStarted(UpgradeDeliveryStarted delivery) => TryStart(TutorialTriggerType.DeliveryStarted, delivery.UpgradeName);

    private void OnEventMapOpened(EventMapOpened opened) => TryStart(TutorialTriggerType.EventMapOpened, opened.EventName);

    private void TryStart(TutorialTriggerType type, string param) =>
        TryStart([(type, param)], TutorialManager.Farm?.CurLevelInfoProvider.LevelId.FarmName ?? "");

    private void TryStart(IEnumerable<(TutorialTriggerType Type, string Param)> reasons, string farmName)
    {
        if (RunningLesson.IsActive) return;
        IEnumerable<TutorialDesc> matching = reasons
            .SelectMany(reason => _tutorials.Where(tutorial => tutorial.Trigger.Matches(reason.Type, farmName, reason.Param)))
            .Distinct()
            .OrderByDescending(static tutorial => tutorial.Priority);
        if (matching.FirstOrDefault(tutorial => TutorialManager.TryStartTutorial(tutorial.TutorialName)) is { } started) _tutorials.Remove(started);
    }
}

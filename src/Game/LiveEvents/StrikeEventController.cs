using System.Globalization;

namespace Tillory.Core.Controller;

/// <summary>
/// The event of levels to be won in a row: a road. Each won level leads on, a lost one back to the first, and the last one to a gift.
/// Every road can be walked once. It ends with its time, or when the configs do not have it any more.
/// </summary>
public sealed partial class StrikeEventController(
    ISavedGame owner, IConfigsLoader configs, TimeController time, ProgressController progress, NotificationsController notifications,
    TutorialController tutorial, SceneController scenes)
    : RecordController<StrikeEventControllerState>(owner)
{
    /// <summary>Names the map for lessons.</summary>
    public const string EventName = "strike5";

    /// <summary>What the gift is for, for analytics. The gift waits under this name until the player has it.</summary>
    public const string RewardSource = "strike";

    /// <summary>For an event that the configs have forgotten.</summary>
    private const int DefaultEventLevelsCount = 5;

    private StrikeEventConfig _config = new();

    /// <summary>In a level, or on the way there.</summary>
    private bool _isCooking;

    public override string Name => "strike_event";

    public EventBus OnEventStarted { get; } = new();

    /// <summary>Its gift may still wait.</summary>
    public EventBus<StrikeEventFinishReason> OnEventFinished { get; } = new();

    public EventBus OnEventRewardClaimed { get; } = new();
    public EventBus<int> OnActiveEventCurLevelIndexChanged { get; } = new();

    public IReadOnlyList<StrikeEventEventInfo> EventInfos => _config.EventInfos;

    /// <summary>There is one, over or not.</summary>
    public bool HasActiveEvent => Active != null;

    /// <summary>There is one, and it is not over.</summary>
    public bool ActiveEventIsPlayable => Active is { EventFinishReason: StrikeEventFinishReason.Unknown };

    public string? ActiveEventId => Active?.EventId;

    /// <summary>How often the player has begun it. -1 without an event.</summary>
    public int ActiveEventTries => Active?.Tries ?? -1;

    /// <summary>Unknown as long as it is not over.</summary>
    public StrikeEventFinishReason ActiveEventFinishReason => Active?.EventFinishReason ?? StrikeEventFinishReason.Unknown;

    /// <summary>The level that comes next, and how many are won. -1 without an event.</summary>
    public int ActiveEventCurLevelIndex => Active?.LevelIndex ?? -1;

    /// <summary>Everything is won, and the gift is not taken yet.</summary>
    public bool ActiveEventNeedClaimReward => Active is { NeedClaimReward: true };

    /// <summary>The menu has to tell of the event.</summary>
    public bool ActiveEventNeedShowStartEventWindowOnMeta => Active is { NeedShowStartEventWindowOnMeta: true };

    /// <summary>The player was told that it is over.</summary>
    public bool EventFinishedWindowShown => Active is { EventFinishedWindowShown: true };

    /// <summary>What the configs say of it. Null when they do not have it any more.</summary>
    public StrikeEventEventInfo? ActiveEventInfo => ActiveEventId is { } id ? TryGetEventInfo(id) : null;

    public int ActiveEventLevelsCount => !HasActiveEvent ? 0 : ActiveEventInfo?.LevelsInfo.Levels.Count ?? DefaultEventLevelsCount;

    /// <summary>The event's level that the player has come to; null without an event, and behind the last one.</summary>
    public StrikeEventLevelInfo? ActiveEventCurLevelInfo => ActiveEventInfo?.LevelsInfo.Levels.ElementAtOrDefault(ActiveEventCurLevelIndex);

    /// <inheritdoc cref="ActiveEventCurLevelInfo"/>
    public LevelId? ActiveEventCurLevelId => ActiveEventCurLevelInfo == null
        ? null
        : new LevelId(ActiveEventInfo!.LevelsInfo.FarmName, ActiveEventCurLevelIndex, LevelIdType.StrikeEvent);

    public RewardInfo? ActiveEventReward => ActiveEventInfo?.RewardInfo ?? Active?.SavedReward;

    /// <summary>Names the building that stands for the event in the town. Empty for an event with a map.</summary>
    public string ActiveEventCustomViewId => ActiveEventInfo?.CommonInfo.CustomViewId ?? "";

    /// <summary>The event has a building in the town, and no map.</summary>
    public bool ActiveEventHasCustomView => ActiveEventCustomViewId.Length > 0;

    /// <summary>
    /// The event whose building stands in the town now: the one that runs, else one that the player has been through while it is still open
    /// for others.
    /// </summary>
    public StrikeEventEventInfo? EventWithCustomView => ActiveEventHasCustomView && (ActiveEventIsPlayable || ActiveEventNeedClaimReward)
        ? ActiveEventInfo
        : _config.EventInfos.Find(info => info.CommonInfo.CustomViewId.Length > 0 && IsAcceptedTimeForEvent(info) && IsEventCompleted(info));

    public TimeDelta EventTimeLeft => ActiveEventIsPlayable && ActiveEventInfo is { } info && info.CommonInfo.EndTime > time.InterpolatedTime
        ? TimeDelta.FromSpan(info.CommonInfo.EndTime - time.InterpolatedTime)
        : TimeDelta.Zero;

    /// <summary>The map has to tell the rules.</summary>
    public bool NeedShowStartHelpWindow => Saved.NeedShowStartHelpWindow;

    /// <summary>The level of the event that was played last. Null when the map has shown how that went.</summary>
    public int? LastAttemptLevelIndex { get; internal set; }

    public bool IsLastAttemptFailed { get; internal set; }

    /// <summary>The game was closed in the middle of a level, and the wins before it are gone. True until the player has been told.</summary>
    public bool HasLeftRoad { get => field && ActiveEventIsPlayable; set; }

    public bool IsLastAttemptWon => LastAttemptLevelIndex != null && !IsLastAttemptFailed;

    private StrikeEventControllerActiveEventState? Active => Saved.ActiveEventState;

    private SceneType CurSceneType => scenes.GetScene(Scenes.Active.Name).Type;

    public override void Reset()
    {
        base.Reset();
        HasLeftRoad = false;
        ResetLastAttemptInfo();
    }

    public override void Init()
    {
        Listen<SceneLoadingStarted>(started => _isCooking = started.SceneName.Type == SceneType.Farm);
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
        Listen<TutorialFinished>(OnTutorialFinished);
    }

    public override void PostLoad()
    {
        if (ActiveEventIsPlayable && Active!.LevelStarted) LeaveStartedLevel();
        ScheduleNotifications();
    }

    public override void TryRefreshConfig()
    {
        if (configs.GetLatest<StrikeEventConfig>() is not { } config) return;
        _config = config;
        if (!ActiveEventIsPlayable) return;
        if (ActiveEventInfo is not { CommonInfo.IsEnabled: true }) TryFinishEvent(StrikeEventFinishReason.Config);
        else if (ActiveEventCurLevelIndex >= ActiveEventLevelsCount) TryFinishEvent(StrikeEventFinishReason.Win);
    }

    public override void Update()
    {
        if (!time.IsNewSecond) return;
        if (!HasActiveEvent) TryStartEvent();
        // Whoever cooks may finish.
        else if (ActiveEventIsPlayable && !_isCooking && IsOver(ActiveEventInfo) && CurSceneType is SceneType.MainMenu or SceneType.StrikeEvent)
            TryFinishEvent(StrikeEventFinishReason.Timer);
    }

    public IReadOnlyList<string> GetActiveEventVisitors() => ActiveEventInfo?.VisitorIds ?? [];

    public StrikeEventEventInfo? TryGetEventInfo(string id)
    {
        // The clock on the map asks all the time: this way nothing is allocated for it.
        foreach (StrikeEventEventInfo info in _config.EventInfos)
            if (info.CommonInfo.Id == id) return info;
        return null;
    }

    public bool IsEventCompleted(StrikeEventEventInfo info) => Saved.FinishedIds.Contains(info.CommonInfo.Id);

    public bool IsAcceptedTimeForEvent(StrikeEventEventInfo info) => info.CommonInfo.StartTime <= time.InterpolatedTime && !IsOver(info);

    /// <summary>Whoever is about to play the unlock level may take part.</summary>
    public bool CanStartEvent(StrikeEventEventInfo info) =>
        info.CommonInfo is { IsEnabled: true, UnlockLevel: { } unlock } && !IsEventCompleted(info)
        && progress.NextRegularLevelId.GlobalIndex + 1 >= unlock.GlobalIndex && IsAcceptedTimeForEvent(info);

    /// <summary>Begins the first event that can be begun, once it is known what day it is.</summary>
    public void TryStartEvent()
    {
        if (HasActiveEvent || !time.IsAvailable) return;
        if (_config.EventInfos.Find(info => CanStartEvent(info) && IsDownloaded(info)) is not { } found) return;
        using (Owner.BeginUnsaveGroup(saveAnyways: true))
        {
            Saved.CreateActiveEventState(found.CommonInfo.Id);
            Active!.NeedShowStartEventWindowOnMeta = found.CommonInfo.CustomViewId.Length == 0;
            Active.StartTime = time.InterpolatedTime;
            Active.SavedReward = found.RewardInfo.Clone();
            Saved.NeedShowStartHelpWindow = true;
            ResetLastAttemptInfo();
        }
        OnEventStarted.Fire();
        EventManager.Fire<IAnalyticsEvent>(new EventStarted(found.CommonInfo.Id, Tillory.Analytics.EventName.StrikeEvent, Active.StartTime));
    }

    /// <summary>Answers whether it was still going on.</summary>
    public bool TryFinishEvent(StrikeEventFinishReason reason)
    {
        if (!ActiveEventIsPlayable) return false;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        // The machines are explained anew on the next road.
        foreach (string lesson in Saved.FinishedTutorials) tutorial.ResetTutorial(lesson);
        Saved.FinishedIds.Add(Active!.EventId);
        Active.EventFinishReason = reason;
        if (reason == StrikeEventFinishReason.Win)
        {
            Active.NeedClaimReward = true;
            Active.SavedReward = ActiveEventReward?.Clone();
        }
        OnEventFinished.Fire(reason);
        return true;
    }

    /// <summary>The gift is the player's, or waits for them elsewhere. To be saved together with that.</summary>
    public void EventRewardClaimed()
    {
        if (!ActiveEventNeedClaimReward)
        {
            Log.TraceError(FarmLogTag.StrikeEvent, "StrikeEventController.OnEventRewardClaimed: active event doesn't need reward claim");
            return;
        }
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        Saved.NeedShowStartHelpWindow = false;
        Active!.NeedClaimReward = false;
        ResetLastAttemptInfo();
        OnEventRewardClaimed.Fire();
    }

    /// <summary>Makes room for the next event. One whose gift still waits stays.</summary>
    public void ResetActiveEventState()
    {
        if (Active is not { } ended) return;
        if (ended.NeedClaimReward)
        {
            Log.TraceErrorFormat(FarmLogTag.StrikeEvent,
                "StrikeEventController.ResetActiveEventState: trying to reset active event state for id '{0}' when final reward not claimed", ended.EventId);
            return;
        }
        TellEnd(ended);
        Saved.ResetActiveEventState();
        Owner.Save();
    }

    /// <summary>How often a level was lost. -1 for a level that the event does not have.</summary>
    public int GetActiveEventLevelTries(int levelIndex)
    {
        if (Active is { } active && levelIndex >= 0 && levelIndex < ActiveEventLevelsCount) return active.LevelTries.GetValueOrDefault(KeyOf(levelIndex));
        if (HasActiveEvent) Log.TraceErrorFormat(FarmLogTag.StrikeEvent, "GetActiveEventLevelTries: invalid level index '{0}'", levelIndex);
        else Log.TraceError(FarmLogTag.StrikeEvent, "GetActiveEventLevelTries: no active event");
        return -1;
    }

    public void SetEventFinishedWindowShown() => Change(static active => active.EventFinishedWindowShown = true);

    public void ResetActiveEventNeedShowStartEventWindowOnMeta() => Change(static active => active.NeedShowStartEventWindowOnMeta = false);

    public void ResetNeedShowEventHelp()
    {
        Saved.NeedShowStartHelpWindow = false;
        Owner.Save();
    }

    public void ResetLastAttemptInfo()
    {
        LastAttemptLevelIndex = null;
        IsLastAttemptFailed = false;
    }

    private void TellEnd(StrikeEventControllerActiveEventState ended)
    {
        if (ended.EventFinishReason == StrikeEventFinishReason.Unknown) return;
        EventManager.Fire<IAnalyticsEvent>(ended.EventFinishReason == StrikeEventFinishReason.Win
            ? new EventWon(ended.EventId, Tillory.Analytics.EventName.StrikeEvent, ended.StartTime, ended.Tries)
            : new EventLost(ended.EventId, Tillory.Analytics.EventName.StrikeEvent, ended.StartTime,
                (int)MathF.Round(ended.LevelIndex * 100f / ActiveEventLevelsCount), ended.MaxLevelIndex, ended.Tries));
    }

    private static string KeyOf(int levelIndex) => levelIndex.ToString(CultureInfo.InvariantCulture);

    /// <summary>A clock that was set back does not end an event.</summary>
    private bool IsOver(StrikeEventEventInfo? info) => info == null || info.CommonInfo.EndTime <= time.InterpolatedTime;

    private void Change(Action<StrikeEventControllerActiveEventState> change)
    {
        if (Active is not { } active) return;
        change(active);
        Owner.Save();
    }

    private void OnLevelStarted(LevelStarted started)
    {
        if (!started.CurLevelId.IsStrikeEvent) return;
        Change(active =>
        {
            if (started.CurLevelId.LevelIndex == 0) active.Tries++;
            active.LevelStarted = true;
        });
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        if (!finished.LevelId.IsStrikeEvent || Active is not { } active) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        LastAttemptLevelIndex = active.LevelIndex;
        IsLastAttemptFailed = !finished.LevelWon;
        active.LevelStarted = false;
        if (finished.LevelWon) GoTo(active.LevelIndex + 1);
        else StartAgain();
        if (active.LevelIndex >= ActiveEventLevelsCount) TryFinishEvent(StrikeEventFinishReason.Win);
    }

    /// <summary>The game was closed during a level.</summary>
    private void LeaveStartedLevel() => Change(active =>
    {
        HasLeftRoad = active.LevelIndex > 0;
        StartAgain();
        active.LevelStarted = false;
    });

    private void StartAgain()
    {
        string level = KeyOf(Active!.LevelIndex);
        Active.LevelTries[level] = Active.LevelTries.GetValueOrDefault(level) + 1;
        GoTo(0);
    }

    internal void GoTo(int levelIndex)
    {
        if (Active is not { } active || active.LevelIndex == levelIndex) return;
        active.LevelIndex = levelIndex;
        active.MaxLevelIndex = Math.Max(active.MaxLevelIndex, levelIndex);
        OnActiveEventCurLevelIndexChanged.Fire(levelIndex);
    }

    private void OnTutorialFinished(TutorialFinished finished)
    {
        if (tutorial.GetTutorialDescFromCache(finished.TutorialName)?.Trigger.Type == TutorialTriggerType.UpgradeUnlocked
            && !Saved.FinishedTutorials.Contains(finished.TutorialName))
        {
            Saved.FinishedTutorials.Add(finished.TutorialName);
        }
    }

    /// <summary>Tells of the next road. The newest stands first.</summary>
    private void ScheduleNotifications()
    {
        if (_config.EventInfos.FindLast(info => info.CommonInfo.StartTime > time.InterpolatedTime && !IsEventCompleted(info)) is { } next)
            notifications.ScheduleNotificationWithSleepZoneFormat(NotificationType.StrikeEvent, next.CommonInfo.StartTime - time.InterpolatedTime, 0);
    }
}

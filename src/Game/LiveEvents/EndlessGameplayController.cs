namespace Tillory.Core.Controller;

/// <summary>
/// The event after the last farm: suns from endless levels fill one chest after the other, stage by stage, with a gift for each stage.
/// The configs call a chest a pumpkin.
/// </summary>
public sealed class EndlessGameplayController : RecordController<EndlessGameplayControllerState>
{
    /// <summary>What a stage's gift is for, for analytics. It waits under this name until the player has it.</summary>
    public const string RewardSource = "endless";

    /// <summary>The same for the gift of whoever has taken part.</summary>
    public const string FinishRewardSource = "endless_finish";

    /// <summary>Less than anybody counts.</summary>
    private const float Hair = .001f;

    private static readonly BundleTag BundleTagName = new("endless");

    private readonly TimeController _time;
    private readonly DefsController _defs;
    private readonly ProgressController _progress;
    private readonly FarmController _farm;
    private readonly IRewardProcessor _rewards;

    public EndlessGameplayController(
        ISavedGame owner, TimeController time, DefsController defs, ProgressController progress, FarmController farm, IRewardProcessor rewards)
        : base(owner)
    {
        _time = time;
        _defs = defs;
        _progress = progress;
        _farm = farm;
        _rewards = rewards;
    }

    public override string Name => "endless";

    public EventBus OnEventStarted { get; } = new();
    public EventBus OnSunsChanged { get; } = new();
    public EventBus OnEventFinished { get; } = new();

    /// <summary>The player has won all farms.</summary>
    public bool IsEndless => _progress.IsLastRegularLevelWon;

    /// <summary>The event goes on after its last day, until the saved game is loaded anew.</summary>
    public bool IgnoreEventTimer { get; set; }

    /// <summary>A chest is full, and the player has not seen the next one yet.</summary>
    public bool NeedShowEventInProgressWindowAfterAdvance { get; set; }

    public bool IsActive => Saved.IsActive;
    public int PumpkinIndex => Saved.PumpkinIndex;
    public int TotalSuns => Saved.TotalSuns;

    /// <summary>In the chest that is being filled.</summary>
    public int Suns => Saved.Suns;

    public int CurStageIndex => Saved.StageIndex;
    public int PumpkinsCompleted => Saved.PumpkinsCompleted;
    public bool FirstEndlessLevelWon => Saved.FirstEndlessLevelWon;
    public bool FirstInProgressWindowShown => Saved.FirstInProgressWindowShown;
    public bool NeedShowEventStartedWindow => Saved.NeedShowEventStartedWindow;
    public bool NeedShowEventFinishedWindow => Saved.NeedShowEventFinishedWindow;
    public bool NeedGiveEventFinishedReward => Saved.NeedGiveEventFinishedReward;

    /// <summary>Only near the end. An event without a last day has none.</summary>
    public bool ShowEventTimer => IsActive && IsAfter(Common.TimeToShowTimer);

    public DateTime EventEndTime => Common.EventEndDate;
    public TimeDelta EventTimeLeft => IsActive ? TimeDelta.FromSpan(EventEndTime - _time.InterpolatedTime) : TimeDelta.Zero;

    /// <summary>How many suns each stage of this chest takes, counted from the empty chest.</summary>
    public int[] CurPumpkinStagesSuns => [.. Stages.Select(stage => RawStageSunsToCurrent(stage.Suns))];

    public int CurPumpkinTotalSuns => Stages.Count > 0 ? RawStageSunsToCurrent(Stages[^1].Suns) : 0;
    public bool IsLastStage => CurStageIndex >= Stages.Count - 1;

    /// <summary>There are suns enough for the next gift.</summary>
    public bool CanAdvance => IsEndless && IsActive && NextReward != null && CurStageSuns > 0 && Suns >= CurStageSuns;

    /// <summary>The gift of this stage.</summary>
    public RewardInfo? NextReward => Chests.ElementAtOrDefault(Saved.PumpkinIndex)?.RewardInfos.ElementAtOrDefault(CurStageIndex);

    public RewardInfo FinishReward => _defs.EndlessConfig?.FinishReward.Clone() ?? new RewardInfo();

    private EndlessCommonInfo Common => _defs.EndlessConfig?.CommonInfo ?? new EndlessCommonInfo();
    private List<EndlessStageInfo> Stages => _defs.EndlessConfig?.StageInfos ?? [];
    private List<EndlessPumpkinInfo> Chests => _defs.EndlessConfig?.PumpkinInfos ?? [];
    private int CurStageSuns => Stages.ElementAtOrDefault(CurStageIndex) is { } stage ? RawStageSunsToCurrent(stage.Suns) : 0;

    public override void Reset()
    {
        base.Reset();
        IgnoreEventTimer = NeedShowEventInProgressWindowAfterAdvance = false;
    }

    public override void Init()
    {
        Listen(_progress.OnEndlessStarted, TryStartEvent);
        Listen(_time.OnTimeTold, _ => TryStartEvent());
        Listen<LevelFinished>(OnLevelFinished);
    }

    public override void TryRefreshConfig()
    {
        // A config without both has levels only, and no event.
        if (Stages.Count == 0 != (Chests.Count == 0) || Stages.Exists(static stage => stage.Suns < 1))
            Log.TraceError(FarmLogTag.Endless, "EndlessConfig lacks stages or pumpkins, or has a stage without suns: they bring nothing");
        TryFixSavedIndexes();
    }

    public override void PostLoad()
    {
        TryFixSavedIndexes();
        // A new version may have brought a new farm.
        if (IsActive && !IsEndless) FinishEvent();
        PayReachedStages();
        TryFinishEventByTimer();
        TryStartEvent();
    }

    /// <summary>The event's windows come with the last farm's last levels.</summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        bool isNeeded = sceneName.Type switch
        {
            SceneType.MainMenu => IsEndless || NeedShowEventFinishedWindow,
            SceneType.Farm => _farm.FindNextFarmName(_progress.LevelToPlay.FarmName) == null,
            _ => false,
        };
        return isNeeded ? bundlesLoader.DownloadTag(BundleTagName) : Promise.Resolved();
    }

    /// <summary>Each chest needs more than the one before. A machine's 1.2 is a hair too large, and a hair takes no further sun.</summary>
    public int RawStageSunsToCurrent(int suns) => (int)MathF.Ceiling(MathF.Pow(Common.StagesFinishMult, PumpkinsCompleted) * suns - Hair);

    public void AddSuns(int suns)
    {
        if (!IsEndless) return;
        Change(saved =>
        {
            saved.Suns = int.CreateSaturating((long)saved.Suns + suns);
            saved.TotalSuns = int.CreateSaturating((long)saved.TotalSuns + suns);
        });
        OnSunsChanged.Fire();
    }

    /// <summary>Goes on to the next stage, or the next chest. What this one has brought must be handed over in the same save.</summary>
    public void Advance()
    {
        NeedShowEventInProgressWindowAfterAdvance |= IsLastStage;
        Change(saved =>
        {
            if (!IsLastStage)
            {
                saved.StageIndex++;
                return;
            }
            saved.Suns -= CurStageSuns;
            saved.StageIndex = 0;
            saved.PumpkinsCompleted++;
            saved.PumpkinIndex = (saved.PumpkinIndex + 1) % Math.Max(1, Chests.Count);
        });
        OnSunsChanged.Fire();
    }

    /// <summary>Answers whether it has ended now.</summary>
    public bool TryFinishEventByTimer()
    {
        if (!IsActive || IgnoreEventTimer || _time.InterpolatedTime <= EventEndTime) return false;
        FinishEvent();
        return true;
    }

    public void OnStartedWindowShown() => Change(static saved => saved.NeedShowEventStartedWindow = false);

    public void OnInProgressWindowShown() => Change(static saved => saved.FirstInProgressWindowShown = true);

    /// <summary>The player knows that it is over, and has what that brings, or is owed it.</summary>
    public void OnFinishedWindowShown() => Change(static saved => saved.NeedShowEventFinishedWindow = saved.NeedGiveEventFinishedReward = false);

    private void TryStartEvent()
    {
        if (IsActive || !IsEndless || !IgnoreEventTimer && (!_time.IsAvailable || IsAfter(Common.TimeToNotStartEvent))) return;
        Change(static saved => saved.IsActive = saved.NeedShowEventStartedWindow = true);
        OnEventStarted.Fire();
    }

    private void FinishEvent()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        PayReachedStages();
        bool hasTakenPart = Saved.TotalSuns > 0;
        Reset();
        Saved.NeedShowEventFinishedWindow = true;
        Saved.NeedGiveEventFinishedReward = hasTakenPart;
        OnEventFinished.Fire();
    }

    /// <summary>What the player has not been shown.</summary>
    private void PayReachedStages()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        while (IsActive && NextReward is { } reward && CurStageSuns > 0 && Suns >= CurStageSuns)
        {
            _rewards.ApplyReward(reward, RewardSource);
            Advance();
        }
    }

    /// <summary>The configs may have fewer stages or chests than before.</summary>
    private void TryFixSavedIndexes()
    {
        if (!IsActive || Stages.Count == 0 || Chests.Count == 0) return;
        Saved.StageIndex %= Stages.Count;
        Saved.PumpkinIndex %= Chests.Count;
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        if (IsActive && finished is { LevelWon: true, LevelId.IsEndless: true } && !FirstEndlessLevelWon && !FirstInProgressWindowShown)
            Change(static saved => saved.FirstEndlessLevelWon = true);
    }

    /// <summary>Less than this is left.</summary>
    private bool IsAfter(TimeDelta beforeEnd) => _time.InterpolatedTime > EventEndTime - beforeEnd.Span;

    private void Change(Action<EndlessGameplayControllerState> change)
    {
        change(Saved);
        Owner.Save();
    }
}

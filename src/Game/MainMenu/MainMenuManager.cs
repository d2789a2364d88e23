namespace Tillory.MainMenu;

/// <summary>
/// Receives the player in the menu: hands over what is owed, shows the windows that are due, one leading thing a visit, and from then on looks
/// once a second whether something has become due. Ends with the scene, whatever it is waiting for.
/// </summary>
public sealed partial class MainMenuManager(
    MainMenuWindowsHelper windows, Node adBlock, MainMenuStrikeEventCustomViewManager? roadBuilding, GameState state)
{
    /// <summary>Seconds in which no window covers what a lesson or a repair has just shown, or the player has built.</summary>
    private const float TimeToLook = 5;

    private readonly CommonRewardProcessor _rewards = new(state);
    private readonly CancellationTokenSource _leaving = new();
    private bool _isWatching;
    private double _lastShow = double.NegativeInfinity;

    private static LoadingService Loading => FarmContext.Instance.LoadingService;

    public async Task Receive()
    {
        GrantOwedRewards();
        if (state.DefsController.GetFeature(FeatureNames.CrossPromo)) state.CrossPromoController.TryStartPromo();
        await Frames.Until(static () => !Loading.IsActive, _leaving.Token);
        await ProcessStartWindows();
        _isFirstVisit = false;
        state.BoostersController.CheckUnlockBoosters();
        _isWatching = true;
        await Frames.Until(() => !windows.HasWindows && !windows.IsPlayerBuilding && !RunningStory.IsActive, _leaving.Token);
        if (!Loading.IsActive && state.DefsController.GetFeature(FeatureNames.Meta)) TeachAboutTown();
    }

    public void Update()
    {
        if (RunningLesson.IsActive || !EventSystem.Enabled || windows.IsPlayerBuilding) _lastShow = Time.UnscaledNow;
        if (!_isWatching || !TimerUpdater.Instance.ShouldTick || windows.HasWindows
            || Loading.IsActive || RunningStory.IsActive || Time.UnscaledNow - _lastShow < TimeToLook)
        {
            return;
        }
        if (Endless.TryFinishEventByTimer()) TryShowEndlessEventFinishedWindow().Forget(this);
        else if (Road.ActiveEventNeedShowStartEventWindowOnMeta || NeedShowRoadBuilding) TryShowStrikeEventStartedWindow().Forget(this);
        else if (HasRoadEnded) TryShowStrikeEventFinishedWindow().Forget(this);
        else if (HasPurchasesFromOtherFarm) TryShowPurchasesFromOtherFarm().Forget(this);
        else TryShowFinishedDeliveriesUpgradesDeliveryWindow().Forget(this);
    }

    public void Deinit()
    {
        _isWatching = false;
        _leaving.Cancel();
    }

    /// <summary>Only the first of the lessons that fit begins.</summary>
    private static void TeachAboutTown()
    {
        foreach (string lesson in ManuallyStartedTutorialNames.TownTutorialNames) EventManager.Fire(new TutorialWanted(lesson));
    }

    /// <summary>
    /// Compensations, and rewards whose windows were interrupted. Each is taken out before it is granted: one that fails must not come back with the others.
    /// </summary>
    private void GrantOwedRewards()
    {
        CompensationController compensations = state.CompensationController;
        RewardController rewards = state.RewardController;
        if (!compensations.HasCompensations && !rewards.HasPendingRewardInfo) return;
        using UnsaveGroup group = state.BeginUnsaveGroup(saveAnyways: true);
        IReadOnlyList<RewardInfo> owed = compensations.GetActiveCompensations();
        if (owed.Count > 0) compensations.ClearCompensations();
        foreach (RewardInfo reward in owed) Grant(reward, "compensation");
        foreach (string id in rewards.PendingRewardIds.Where(static id => !IsFromOtherFarm(id)))
        {
            RewardInfo reward = rewards.GetPendingRewardInfo(id)!;
            rewards.ResetPendingRewardInfo(id);
            Grant(reward, "pending_reward");
            if (id == PlayerStateController.FbRewardId) state.StateController.LoginRewardReceived = true;
        }
        state.UploadSoon();
    }

    private void Grant(RewardInfo reward, string source)
    {
        try
        {
            _rewards.ApplyReward(reward, source);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, important: true);
        }
    }
}

namespace Tillory.Behaviour.Gameplay;

public sealed partial class FarmManager
{
    private const float LoseAnimDuration = 3, WinAnimDuration = 1;

    private bool _isFinished;

    /// <summary>Time or customers ran out short of the target. The player sees that for a moment before windows come.</summary>
    public EventBus OnPreLevelLost { get; } = new();

    public EventBus OnWinAnimationFinish { get; } = new();

    /// <summary>What the won level pays. It is the player's from the win on, whether or not a window comes to hand it over.</summary>
    public OwedReward? LevelReward { get; private set; }

    /// <summary>What the farm pays on top when its last level is won.</summary>
    public OwedReward? FarmReward { get; private set; }

    /// <summary>Decides the level: a win, or a loss that can still be turned.</summary>
    public void StartCompleteLevel(bool forceWin = false, LevelLimitType limitLossReason = LevelLimitType.None, bool forcePreemptively = false)
    {
        if (!IsLevelActive) return;
        IsLevelActive = false;
        if (forceWin || (limitLossReason == LevelLimitType.None && CheckProgress)) FinishLevel(true, LevelLimitType.None, forcePreemptively);
        else if (Attendance.IsUnattended) LoseLevel(LevelLimitType.None, forcePreemptively);
        else PlayPreLoseAnimation(limitLossReason).Forget(this);
    }

    /// <param name="preemptively">The player gives up.</param>
    public void LoseLevel(LevelLimitType limitLossReason, bool preemptively)
    {
        if (_isFinished)
        {
            Log.TraceError(FarmLogTag.Gameplay, "LoseLevel called a second time!");
            return;
        }
        FinishLevel(false, limitLossReason, preemptively);
        IsLevelActive = false;
    }

    private async Task PlayPreLoseAnimation(LevelLimitType limitLossReason)
    {
        if (limitLossReason == LevelLimitType.None)
        {
            OnPreLevelLost.Fire();
            double end = Time.UnscaledNow + LoseAnimDuration;
            await Frames.Until(() => Time.UnscaledNow >= end, _sceneEnd.Token);
        }
        else if (LimitLossAnim != null)
        {
            try
            {
                await LimitLossAnim.PlayAnim(limitLossReason, _pauseManager);
            }
            catch (Exception exception)
            {
                Log.TraceException(exception, important: true);
            }
        }
        if (!_sceneEnd.IsCancellationRequested) Windows.TryShowPreLoseWindow(limitLossReason);
    }

    /// <summary>Everything that the result changes is saved at once.</summary>
    private void FinishLevel(bool won, LevelLimitType limitLossReason, bool preemptively)
    {
        _isFinished = true;
        using UnsaveGroup group = _state.BeginUnsaveGroup(saveAnyways: true);
        if (won && _level.LevelId.IsRegular) TakeTutorialBooster();
        _visitors.FinishLevel();
        _state.AdvertisementController.OnLevelFinished(_level.LevelId);
        ActiveLevelBooster[] boosters = [.. _state.LevelController.ActiveLevelBoosters];
        if (won) StartWinAnimationDelay().Forget(this);
        _engineContext.RemoveUpdateCallback(Update);
        int tries = _level.LevelId.IsStrikeEvent ? 1 : _state.ProgressController.GetLevelTries(_level.LevelId);
        _state.LevelController.FinishLevel(won, CurLevelTargetProgress);
        _state.BoostersController.CheckUnlockBoosters();
        if (won) OweRewards();
        EventManager.Fire(new LevelFinished(_level.LevelId, CurLevelTargetProgress, boosters, tries, won, preemptively, limitLossReason));
    }

    private void OweRewards()
    {
        RewardInfo reward = _level.GetLevelReward(TotalPoints);
        if (_level.LevelId.IsEndless) reward.Suns += _level.GetLevelSuns();
        LevelReward = new OwedReward("level_won", "level_win", reward, _state.RewardController, this);
        FarmReward = new OwedReward("progress_reward", "farm_finish_reward", _level.GetFarmReward(), _state.RewardController, this);
    }

    /// <summary>A booster that a lesson has lent is paid for when the lesson's level is won.</summary>
    private void TakeTutorialBooster()
    {
        BoosterType type = _state.BoostersController.ForceActiveTutorialBoosterType;
        if (type == BoosterType.Unknown) return;
        _state.BoostersController.ResetForceActiveTutorialBoosterType();
        if (!_state.BoostersController.TrySubBooster(type, 1))
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Can't sub booster '{0}' after resetting force locked activation", type.ConvertToString());
    }

    private async Task StartWinAnimationDelay()
    {
        await Frames.Delay(WinAnimDuration, _sceneEnd.Token);
        OnWinAnimationFinish.Fire();
        Windows.TryShowWinWindow();
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>The boosters with which a level begins, its last ten seconds, and its victory.</summary>
public sealed class FarmCommonSoundsPlayer : BaseFarmComponent, IUpdate
{
    private const string LevelTimerSound = "Cooking_LevelTimer", WinSound = "Win_Level";
    private const float LastSeconds = 10;

    private BaseCurLevelInfoProvider _level = null!;
    private FarmManager _farmManager = null!;
    private SoundClip? _levelTimerSound, _winLevelSound;
    private bool _isTimedLevel, _isTimerSoundStarted, _isTimerSoundPaused;

    public required SoundClip ShieldSound { get; init; }
    public required SoundClip ZenSound { get; init; }

    private static bool IsLevelTimerPaused => RunningLesson.IsLevelTimerPaused;

    void IUpdate.Update()
    {
        if (!_isTimedLevel || !_farmManager.IsLevelActive) return;
        if (_isTimerSoundStarted) FollowLesson();
        else if (_farmManager.LevelTimeLeft < LastSeconds && !IsLevelTimerPaused)
        {
            _isTimerSoundStarted = true;
            SoundHelper.PlayInPool(_levelTimerSound, this, loop: false);
        }
    }

    protected override void InitInternal(Level level)
    {
        _level = level.CurLevelInfoProvider;
        _farmManager = level.FarmManager;
        _isTimedLevel = _level.LevelType == LevelType.Time;
        SoundController sounds = GameState.Instance.SoundController;
        _levelTimerSound = sounds.GetSound(LevelTimerSound);
        _winLevelSound = sounds.GetSound(WinSound);
        Listen(_farmManager.OnLoseBoosterUsed, _ => _isTimerSoundStarted = false);
        Listen(_farmManager.OnLevelActiveChanged, OnLevelActiveChanged);
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
    }

    protected override void OnDestroyed() => SoundHelper.StopInPool(this);

    /// <summary>A lesson may stop the clock, and with it the ticking.</summary>
    private void FollowLesson()
    {
        if (_isTimerSoundPaused == IsLevelTimerPaused) return;
        _isTimerSoundPaused = !_isTimerSoundPaused;
        if (_isTimerSoundPaused) SoundHelper.PauseInPool(this);
        else SoundHelper.UnPauseInPool(this);
    }

    private void OnLevelActiveChanged(bool isActive)
    {
        if (!isActive) SoundHelper.StopInPool(this);
    }

    private void OnLevelStarted(LevelStarted _)
    {
        if (_level.HasBooster(BoosterType.Shield)) SoundHelper.PlaySound(ShieldSound);
        if (_level.HasBooster(BoosterType.Zen)) SoundHelper.PlaySound(ZenSound);
    }

    private void OnLevelFinished(LevelFinished level)
    {
        if (level.LevelWon) SoundHelper.PlayJingle(_winLevelSound);
        else SoundHelper.StopMusic();
    }
}

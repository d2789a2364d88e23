namespace Tillory.Behaviour.Gameplay;

/// <summary>The last ten seconds of a level, and its victory.</summary>
public sealed class FarmCommonSoundsPlayer : BaseFarmComponent, IUpdate
{
    private const string LevelTimerSound = "Cooking_LevelTimer", WinSound = "Win_Level";
    private const float LastSeconds = 10;

    private FarmManager _farmManager = null!;
    private LevelPace _pace = null!;
    private SoundClip? _levelTimerSound, _winLevelSound;
    private bool _isTimedLevel, _isTimerSoundStarted, _isTimerSoundPaused;

    private bool IsLevelTimerPaused => _pace.Now.LevelTime == 0;

    void IUpdate.Update()
    {
        if (!_isTimedLevel || !_farmManager.IsLevelActive) return;
        if (_isTimerSoundStarted) FollowClock();
        else if (_farmManager.LevelTimeLeft < LastSeconds && !IsLevelTimerPaused)
        {
            _isTimerSoundStarted = true;
            SoundHelper.PlayInPool(_levelTimerSound, this, loop: false);
        }
    }

    protected override void InitInternal(Level level)
    {
        _farmManager = level.FarmManager;
        _pace = level.Pace;
        _isTimedLevel = level.CurLevelInfoProvider.LevelType == LevelType.Time;
        SoundController sounds = GameState.Instance.SoundController;
        _levelTimerSound = sounds.GetSound(LevelTimerSound);
        _winLevelSound = sounds.GetSound(WinSound);
        Listen(_farmManager.OnLoseBoosterUsed, _ => _isTimerSoundStarted = false);
        Listen(_farmManager.OnLevelActiveChanged, OnLevelActiveChanged);
        Listen<LevelFinished>(OnLevelFinished);
    }

    protected override void OnDestroyed() => SoundHelper.StopInPool(this);

    /// <summary>Where the clock stands still, so does its ticking.</summary>
    private void FollowClock()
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

    private void OnLevelFinished(LevelFinished level)
    {
        if (level.LevelWon) SoundHelper.PlayJingle(_winLevelSound);
    }
}

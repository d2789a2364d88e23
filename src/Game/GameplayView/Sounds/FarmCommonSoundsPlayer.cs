using QN.Utils;
using Tillory.Engine;
using Tillory.Events;
using Tillory.Starter;
using Tillory.Tutorial;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The last ten seconds of a level, and its victory.</summary>
public sealed class FarmCommonSoundsPlayer : BaseFarmComponent, IUpdate
{
    private const string LevelTimerSound = "Cooking_LevelTimer", WinSound = "Win_Level";
    private const float LastSeconds = 10;

    private FarmManager _farmManager = null!;
    private SoundClip? _levelTimerSound, _winLevelSound;
    private bool _isTimedLevel, _isTimerSoundStarted, _isTimerSoundPaused;

    private static bool IsLevelTimerPaused => TutorialManager.Instance is { IsLevelTimerPaused: true };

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

    protected override void InitInternal(FarmStarter starter)
    {
        _farmManager = starter.FarmManager;
        _isTimedLevel = starter.CurLevelInfoProvider.LevelType == LevelType.Time;
        SoundController sounds = GameState.Instance.SoundController;
        (_levelTimerSound, _winLevelSound) = (sounds.GetSound(LevelTimerSound), sounds.GetSound(WinSound));
        _farmManager.OnLoseBoosterUsed.Subscribe(this, _ => _isTimerSoundStarted = false);
        _farmManager.OnLevelActiveChanged.Subscribe(this, OnLevelActiveChanged);
        EventManager.Subscribe<LevelFinished>(this, OnLevelFinished);
    }

    protected override void OnDestroyed()
    {
        EventManager.Unsubscribe<LevelFinished>(OnLevelFinished);
        SoundHelper.StopInPool(this);
        base.OnDestroyed();
    }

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

    private void OnLevelFinished(LevelFinished level)
    {
        if (!level.LevelWon) return;
        SoundHelper.StopMusic();
        SoundHelper.PlayMusic(_winLevelSound, loop: false);
    }
}

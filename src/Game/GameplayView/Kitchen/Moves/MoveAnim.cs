/*
 * Places MoveRoot between StartPos and FinishPos by the share of the duration that has passed.
 * StartAnim resets the timer and the flags, the update ticks it with the pause manager's time, and
 * StopAnim ends the way, leaving MoveRoot where it is. InitInternal must run before the first
 * moving update, as it supplies the pause manager.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Moves something from one place to another, in the level's own time. The places may move meanwhile.</summary>
public sealed class MoveAnim : BaseFarmComponent, IUpdate
{
    private readonly CustomTimer _timer = new(0);
    private FarmPauseManager _pauseManager = null!;
    private bool _isActive, _isPaused;

    public required Node MoveRoot { get; init; }

    /// <summary>Seen only on its way.</summary>
    public bool DisableRootWhenInactive { get; init; }

    public bool StartAnimOnInit { get; init; }
    public required BaseDurationGetter DurationGetter { get; init; }
    public required Node StartPos { get; init; }
    public required Node FinishPos { get; init; }

    public void StartAnim()
    {
        // The duration is asked for anew each time; a call during a move begins again from
        // StartPos.
        _timer.Reset(DurationGetter.GetDuration());
        _isActive = true;
        _isPaused = false;
        MoveRoot.Position = StartPos.Position;
        if (DisableRootWhenInactive) MoveRoot.Active = true;
    }

    public void StopAnim()
    {
        if (!IsStarted("stop")) return;
        _isActive = _isPaused = false;
        if (DisableRootWhenInactive) MoveRoot.Active = false;
    }

    /// <summary>
    /// If nothing is under way this logs an error and leaves the flag as it was; the same goes for
    /// ResumeAnim.
    /// </summary>
    public void PauseAnim() => _isPaused |= IsStarted("pause");

    public void ResumeAnim() => _isPaused &= !IsStarted("resume");

    void IUpdate.Update()
    {
        if (!_isActive || _isPaused) return;
        bool isOver = _timer.Tick(_pauseManager.CurDeltaTime);
        // Half a second of a two-second interval gives 0.25. An interval of 0 gives 1, which
        // avoids dividing by zero.
        float share = isOver || _timer.Interval <= 0 ? 1 : _timer.Timer / _timer.Interval;
        MoveRoot.Position = Vector3.Lerp(StartPos.Position, FinishPos.Position, share);
        if (isOver) StopAnim();
    }

    protected override void InitInternal(Level level)
    {
        _pauseManager = level.PauseManager;
        if (StartAnimOnInit) StartAnim();
        else if (DisableRootWhenInactive) MoveRoot.Active = false;
    }

    private bool IsStarted(string wish)
    {
        if (!_isActive) Log.TraceError(FarmLogTag.Behaviour, this, $"Can't {wish} MoveAnim – not started");
        return _isActive;
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets what moves by itself go as fast as the level, and stand still with it.</summary>
public abstract class PausableView : GameComponent
{
    protected abstract float Speed { set; }

    protected override void OnEnabled()
    {
        if (!FarmPauseManager.HasInstance)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "No FarmPauseManager instance present");
            return;
        }
        FarmPauseManager.Instance.OnPauseChanged.Subscribe(this, OnPauseChanged);
        FarmPauseManager.Instance.OnCurTimeScaleChanged.Subscribe(this, OnTimeScaleChanged);
        Follow();
    }

    protected override void OnDisabled()
    {
        if (!FarmPauseManager.HasInstance) return;
        FarmPauseManager.Instance.OnPauseChanged.Unsubscribe(OnPauseChanged);
        FarmPauseManager.Instance.OnCurTimeScaleChanged.Unsubscribe(OnTimeScaleChanged);
    }

    private void OnPauseChanged(bool isPaused) => Follow();

    private void OnTimeScaleChanged(float timeScale) => Follow();

    private void Follow() => Speed = FarmPauseManager.Instance.IsPaused ? 0 : FarmPauseManager.Instance.CurTimeScale;
}

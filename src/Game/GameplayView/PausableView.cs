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
        Listen(FarmPauseManager.Instance.OnPauseChanged, _ => Follow());
        Listen(FarmPauseManager.Instance.OnCurTimeScaleChanged, _ => Follow());
        Follow();
    }

    protected override void OnDisabled() => StopListening();

    private void Follow() => Speed = FarmPauseManager.Instance.IsPaused ? 0 : FarmPauseManager.Instance.CurTimeScale;
}

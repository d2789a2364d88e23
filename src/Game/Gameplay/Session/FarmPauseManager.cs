namespace Tillory.Behaviour.Gameplay;

/// <summary>The clock of a level. It stands still while anybody holds the pause, and while a lesson wants it to.</summary>
public sealed class FarmPauseManager : GameComponent
{
    private const float TimeScaleStep = 10, MaxTimeScale = 100, MinTimeScale = .1f;

    private static FarmPauseManager? _instance;

    private readonly HashSet<object> _holders = new(ReferenceEqualityComparer.Instance);

    public static bool HasInstance => _instance.IsAlive();

    /// <summary>The one of the open level. Made when no scene has brought one.</summary>
    public static FarmPauseManager Instance => _instance.Alive() ?? new Node("[FarmPauseManager]").Add<FarmPauseManager>();

    /// <summary>Tells the new speed of the level.</summary>
    public EventBus<float> OnCurTimeScaleChanged { get; } = new();

    /// <summary>Tells whether the level stands still now: also when one of several holders lets go.</summary>
    public EventBus<bool> OnPauseChanged { get; } = new();

    public bool IsPaused => _holders.Count > 0 || RunningLesson.IsGamePaused;

    /// <summary>How many seconds the level goes on in this frame.</summary>
    public float CurDeltaTime => IsPaused ? 0 : Time.Delta * CurTimeScale;

    public float CurTimeScale
    {
        get;
        private set
        {
            if (field.IsAbout(value)) return;
            field = value;
            OnCurTimeScaleChanged.Fire(value);
        }
    } = 1;

    public void PauseBy(object holder)
    {
        bool was = IsPaused;
        _holders.Add(holder);
        if (was) return;
        SoundHelper.PauseSound();
        OnPauseChanged.Fire(true);
    }

    public void UnpauseBy(object holder)
    {
        bool was = IsPaused;
        _holders.Remove(holder);
        if (was) TellPause();
    }

    public void IncTimeScale() => CurTimeScale = Math.Clamp(CurTimeScale + TimeScaleStep, 1, MaxTimeScale);

    public void DecTimeScale() => CurTimeScale = Math.Clamp(CurTimeScale - TimeScaleStep, MinTimeScale, MaxTimeScale);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (HasInstance)
        {
            Node.Destroy();
            return;
        }
        _instance = this;
        ManualTweenUpdater.Instance.LevelTime = () => CurDeltaTime;
        Listen<TutorialStepChanged>(_ => TellPause());
        Listen<TutorialFinished>(_ => TellPause());
    }

    protected override void OnDestroyed()
    {
        if (_instance != this) return;
        _instance = null;
        // A window that goes with the scene does not let go of the pause any more.
        SoundHelper.UnPauseSound();
        if (ManualTweenUpdater.SafeInstance is { } updater) updater.LevelTime = null;
    }

    /// <summary>Somebody has let go: a window, or a lesson whose step is over.</summary>
    private void TellPause()
    {
        if (!IsPaused) SoundHelper.UnPauseSound();
        OnPauseChanged.Fire(IsPaused);
    }
}

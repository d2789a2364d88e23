namespace QN.Utils;

/// <summary>
/// Carries the frame to code that is no component: callbacks run once a frame, before all components, in the order they were added.
/// One that throws ends the round for this frame. Also tells of the program's pauses, focus and end.
/// </summary>
public sealed class EngineContext : SingleBehaviour<EngineContext>, IEarlyUpdate
{
    private readonly List<Action> _updates = [];
    private readonly List<Action> _updatesOfFrame = [];
    private readonly List<Action> _ends = [];
    private GuiCallbacks? _gui;

    public EventBus OnQuit { get; } = new();

    /// <summary>True when the program pauses, false when it goes on.</summary>
    public EventBus<bool> OnPause { get; } = new();

    public EventBus<bool> OnFocus { get; } = new();

    public static void AddUpdateCallbackSafe(Action action) => Instance.AddUpdateCallback(action);

    public static void RemoveUpdateCallbackSafe(Action action) => SafeInstance?.RemoveUpdateCallback(action);

    public static void AddDestroyCallbackSafe(Action action) => Instance.AddDestroyCallback(action);

    /// <summary>An action added twice runs twice; one removal takes out one.</summary>
    public void AddUpdateCallback(Action action) => _updates.Add(action);

    /// <summary>Takes effect with the next frame.</summary>
    public void RemoveUpdateCallback(Action action) => _updates.Remove(action);

    public void AddDestroyCallback(Action action) => _ends.Add(action);

    /// <summary>Such an action draws with <c>Gui</c>; it must not add or remove others.</summary>
    public void AddOnGuiCallback(Action action) => (_gui ??= Node.Add<GuiCallbacks>()).AddAction(action);

    public void RemoveOnGuiCallback(Action action) => _gui?.RemoveAction(action);

    void IEarlyUpdate.EarlyUpdate()
    {
        _updatesOfFrame.Clear();
        _updatesOfFrame.AddRange(_updates);
        foreach (Action action in _updatesOfFrame) action();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        App.Paused += OnPause.Fire;
        App.FocusChanged += OnFocus.Fire;
        App.Quitting += OnQuit.Fire;
    }

    protected override void OnDestroyed()
    {
        App.Paused -= OnPause.Fire;
        App.FocusChanged -= OnFocus.Fire;
        App.Quitting -= OnQuit.Fire;
        foreach (Action action in _ends) action();
    }
}

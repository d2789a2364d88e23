using System.Numerics;

namespace Tillory.Ui;

/// <summary>
/// The life of a window on the screen: its states, the moves with which it comes and goes, its sounds. The one place where a window's state
/// changes; everybody else learns of it through the window events. The window's object is never destroyed here and can be shown again.
/// </summary>
public sealed class WindowController : Component, ITapFilter
{
    private Motion? _motion;
    private BaseWindow? _window;
    private WindowManager? _manager;
    private bool _isInit;

    /// <summary>The dimmed backdrop stands behind this window while it is on top.</summary>
    public bool WithBackground { get; set; } = true;

    /// <summary>A click beside the window closes it.</summary>
    public bool BackgroundHide { get; set; }

    /// <summary>The back button closes the window. Without it the window is told, and decides.</summary>
    public bool BackButtonHide { get; set; }

    /// <summary>Seconds until the player has surely seen it. For windows that come by themselves, over something that somebody is about to tap.</summary>
    public float UnseenTime { get; set; }

    public StartAnimType StartAnim { get; set; } = StartAnimType.FromLeft;
    public float EndAnimSpeedMultiplier { get; set; } = 1;
    public EndAnimType EndAnim { get; set; } = EndAnimType.ScaleDown;
    public Button? HideButton { get; set; }

    /// <summary>What moves, in place of the whole window.</summary>
    public Node? OverrideAnimTransform { get; set; }

    /// <summary>What fades, in place of the whole window.</summary>
    public CanvasGroup? OverrideCanvasGroup { get; set; }

    public SoundClip? ShowSound { get; set; }
    public SoundClip? HideSound { get; set; }

    public WindowState State { get; private set; }

    public BaseWindow? Window => _window ??= FindWindow();

    public bool IsCommonInit => _manager != null;
    public bool IsVisible => State == WindowState.Shown;
    public bool IsSuspended => State == WindowState.Suspended;
    public bool IsInteractable => State is WindowState.Appear or WindowState.Shown;

    private Node AnimTransform => OverrideAnimTransform ?? Node;
    private CanvasGroup? AnimCanvasGroup => OverrideCanvasGroup ?? Get<CanvasGroup>();

    public void CommonInit(WindowManager manager)
    {
        if (IsCommonInit) return;
        _manager = manager;
        if (Node.ActiveInTree) manager.AddActiveWindow(this);
    }

    public void Show() => Show(false);

    public void Hide() => Hide(false);

    public void ForceHide() => Hide(true);

    /// <summary>Comes after some seconds. Whoever asks for the window meanwhile does not open it again.</summary>
    public void DelayedShow(float delay)
    {
        TryInit();
        Suspend();
        EndMoves();
        _motion = Motion.Sequence(Node).Wait(delay).OnDone(Show);
    }

    /// <summary>Makes room for another window.</summary>
    public void Suspend()
    {
        ChangeState(WindowState.Suspended, false);
        EndMoves();
        _motion = WindowMoves.Hide(EndAnim, AnimTransform, AnimCanvasGroup, EndAnimSpeedMultiplier);
    }

    public void WakeUp()
    {
        ChangeState(WindowState.Shown, false);
        EndMoves();
        _motion = WindowMoves.Show(StartAnim, AnimTransform, AnimCanvasGroup);
    }

    public void Kill()
    {
        _motion?.Kill();
        ChangeState(WindowState.Hidden, false);
    }

    /// <summary>For the end of a scene: only the change of state is told.</summary>
    public void KillSilently()
    {
        _motion?.Kill();
        SetState(WindowState.Hidden);
        ProcessHide();
        EventManager.Fire(new WindowStateChanged(this, WindowState.Hidden, true));
    }

    /// <summary>A shown window always takes the back button for itself.</summary>
    public bool TryBackButtonHide()
    {
        if (State != WindowState.Shown) return false;
        if (BackButtonHide) Window?.OnHide();
        else Window?.OnBackButtonPressed();
        return true;
    }

    public void Show(bool force)
    {
        if (!force && State is not (WindowState.Hidden or WindowState.Suspended)) return;
        TryInit();
        ChangeState(WindowState.Appear, force);
        EndMoves();
        _motion = WindowMoves.Show(StartAnim, AnimTransform, AnimCanvasGroup);
        if (force)
        {
            EndMoves();
            FinishShow();
        }
        else
        {
            _motion.At(Math.Max(WindowMoves.ShownAfter(StartAnim), UnseenTime), FinishShow);
        }
        Play(ShowSound);
    }

    public void Hide(bool force)
    {
        if (!force && !IsInteractable) return;
        ChangeState(WindowState.Disappear, false);
        EndMoves();
        if (force) ChangeState(WindowState.Hidden, false);
        else _motion = WindowMoves.Hide(EndAnim, AnimTransform, AnimCanvasGroup, EndAnimSpeedMultiplier).OnDone(() => ChangeState(WindowState.Hidden, false));
        Play(HideSound);
    }

    /// <summary>Whoever clicks while it comes has not seen it, and meant something else.</summary>
    bool ITapFilter.TakesTap(Vector2 screen) => State != WindowState.Appear;

    protected override void OnCreated() => TryInit();

    protected override void OnEnabled() => _manager?.AddActiveWindow(this);

    protected override void OnDisabled() => _manager?.RemoveActiveWindow(this);

    private void FinishShow()
    {
        if (State == WindowState.Appear) ChangeState(WindowState.Shown, false);
    }

    private void TryInit()
    {
        if (_isInit) return;
        _isInit = true;
        if (HideButton != null) HideButton.Clicked += () => Window?.OnHide();
    }

    private void ChangeState(WindowState state, bool force)
    {
        if (State == state) return;
        SetState(state);
        if (AnimCanvasGroup is { } group) group.Interactable = IsInteractable;
        switch (state)
        {
            case WindowState.Hidden:
                EventManager.Fire(new WindowHide(this));
                break;
            case WindowState.Appear:
                Node.Active = true;
                EventManager.Fire(new WindowAppear(this));
                break;
            case WindowState.Shown:
                Window?.OnShown();
                EventManager.Fire(new WindowShow(this));
                break;
            case WindowState.Disappear:
                EventManager.Fire(new WindowDisappear(this));
                break;
        }
        // A listener may have moved the window on already.
        if (State == state) EventManager.Fire(new WindowStateChanged(this, state, force));
        if (State == WindowState.Hidden) ProcessHide();
    }

    private void SetState(WindowState state)
    {
        State = state;
        Window?.OnStateChanged(state);
    }

    private void ProcessHide()
    {
        foreach (WindowPart part in Node.GetAllBelow<WindowPart>(inactiveToo: true)) part.StopListening();
        Window?.Deinit();
        EventManager.CleanUp();
        Node.Active = false;
    }

    private void EndMoves() => _motion?.CompleteSilently();

    private static void Play(SoundClip? sound)
    {
        if (sound != null) SoundHelper.PlayUi(sound);
    }

    private BaseWindow? FindWindow()
    {
        BaseWindow? found = Get<BaseWindow>();
        if (found == null)
            Log.TraceException(new InvalidOperationException("WindowController.TryInitWindow: no BaseWindow component on WindowController game object"));
        return found;
    }
}

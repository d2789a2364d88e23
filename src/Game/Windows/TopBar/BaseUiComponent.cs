using System.Numerics;

namespace Tillory.Ui;

/// <summary>
/// A panel at the edge of the screen that slides in and out. It lies above the windows while one of those it belongs to is open, or while somebody asks for it.
/// For that its object has a <see cref="Canvas"/>.
/// </summary>
public class BaseUiComponent : GameComponent
{
    private const float AnimDuration = .5f;
    private const int OnTopOrder = 10000;

    private readonly HashSet<object> _forceOnTopKeys = [];
    private Motion? _slide;
    private int _showWindowsActive;

    /// <summary>An empty object where the panel stands when it is shown.</summary>
    public required Node ShowPos { get; init; }

    public required Node HidePos { get; init; }

    /// <summary>It slides to the side, not up and down.</summary>
    public bool HorizontalAnim { get; init; }

    public bool ForceOnTop => _forceOnTopKeys.Count > 0 || _showWindowsActive > 0;

    protected WindowManager? WindowManager { get; private set; }

    /// <summary>Windows above which the panel lies.</summary>
    protected virtual IReadOnlyList<Type> ShowWindows => [];

    public void CommonInit(WindowManager windowManager) => WindowManager = windowManager;

    public virtual void Show() => Slide(ShowPos);

    public void Hide() => Slide(HidePos);

    /// <summary>Resolves when the panel stands still again.</summary>
    public Promise PromiseShow()
    {
        Show();
        return WhenStill();
    }

    public Promise PromiseHide()
    {
        Hide();
        return WhenStill();
    }

    public virtual void ForceShow()
    {
        Place(ShowPos);
        if (WindowManager is { } windows && ShowWindows.Any(windows.HasActiveWindowType)) OnShowWindowAppear();
    }

    public virtual void ForceHide()
    {
        Place(HidePos);
        OnShowWindowHidden();
    }

    /// <param name="key">Whoever asks; the panel stays on top until all have let go.</param>
    public void SetForceOnTop(object key, bool forceOnTop)
    {
        if (forceOnTop) _forceOnTopKeys.Add(key);
        else _forceOnTopKeys.Remove(key);
        UpdateForceOnTop();
    }

    public virtual void Deinit() => _slide?.Kill();

    protected override void OnEnabled()
    {
        _showWindowsActive = 0;
        EventManager.Subscribe<WindowStateChanged>(this, OnWindowStateChanged);
    }

    protected override void OnDisabled() => EventManager.Unsubscribe<WindowStateChanged>(OnWindowStateChanged);

    protected override void OnDestroyed() => Deinit();

    private void OnShowWindowAppear()
    {
        _showWindowsActive++;
        UpdateForceOnTop();
    }

    private void OnShowWindowHidden()
    {
        _showWindowsActive = Math.Max(0, _showWindowsActive - 1);
        if (_showWindowsActive == 0) UpdateForceOnTop();
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        if (change.Window.Window is not { } window || !ShowWindows.Contains(window.GetType())) return;
        if (change.State == WindowState.Appear) OnShowWindowAppear();
        else if (change.State == WindowState.Hidden) OnShowWindowHidden();
    }

    private void UpdateForceOnTop()
    {
        if (Get<Canvas>() is not { } canvas) return;
        canvas.Layer = SortingLayer.UI;
        canvas.Order = OnTopOrder;
        canvas.OwnSorting = ForceOnTop;
    }

    private void Slide(Node to)
    {
        _slide?.Kill();
        _slide = Node.AddRect().MoveTo(Target(to), AnimDuration);
    }

    private void Place(Node at)
    {
        _slide?.Kill();
        Node.AddRect().AnchoredPosition = Target(at);
    }

    private Vector2 Target(Node to)
    {
        Vector2 now = Node.AddRect().AnchoredPosition, end = to.AddRect().AnchoredPosition;
        return HorizontalAnim ? now with { X = end.X } : now with { Y = end.Y };
    }

    private Promise WhenStill() => _slide is { IsActive: true } slide ? slide.WhenOver().Then(static _ => { }) : Promise.Resolved();
}

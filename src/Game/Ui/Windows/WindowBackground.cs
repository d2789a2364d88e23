namespace Tillory.Ui;

/// <summary>The one dimmed backdrop behind the topmost window.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class WindowBackground : Component
{
    private Motion? _fade;
    private bool _shown, _inShow, _inHide;

    /// <summary>Seconds before a fade begins.</summary>
    public float WaitTime { get; set; } = 0.15f;

    public float FadeTime { get; set; } = 0.5f;

    /// <summary>Also while it fades away.</summary>
    public bool IsShown => _shown || _inHide;

    private CanvasGroup Group => field ??= Get<CanvasGroup>() ?? Node.Add<CanvasGroup>();

    public void Init(Action onClickAction)
    {
        Group.Alpha = 0;
        Get<Button>()!.Clicked += onClickAction;
    }

    public void Show(bool force)
    {
        if (_inHide) TurnBack();
        else ResetTweener();
        if (_shown) return;
        Node.Active = true;
        if (force)
        {
            Group.Alpha = 1;
            _shown = true;
            return;
        }
        _inShow = true;
        _fade = Group.FadeTo(1, FadeTime).Delayed(WaitTime).OnDone(FinishShow);
    }

    /// <summary>One that is shown always fades; force only takes away one that never came.</summary>
    public void Hide(bool force)
    {
        ResetTweener();
        if (_shown)
        {
            _shown = false;
            _inHide = true;
            _fade = Group.FadeTo(0, FadeTime).Delayed(WaitTime).OnDone(FinishHide);
        }
        else if (force)
        {
            Node.Active = false;
        }
    }

    /// <summary>Away with it, at once.</summary>
    public void Resetup(bool withState)
    {
        ResetTweener();
        Node.Active = false;
        if (withState) _shown = _inShow = _inHide = false;
    }

    public void ResetTweener()
    {
        _fade?.Complete();
        _fade = null;
        if (_inShow) FinishShow();
        if (_inHide) FinishHide();
    }

    /// <summary>One window follows another: the veil stays, and does not flash in between.</summary>
    private void TurnBack()
    {
        _fade?.Kill();
        _fade = null;
        _inHide = false;
    }

    private void FinishShow()
    {
        _shown = true;
        _inShow = false;
    }

    private void FinishHide()
    {
        Node.Active = false;
        _inHide = false;
    }
}

namespace Tillory.Ui;

/// <summary>
/// A popup: what it shows and what its buttons do. Its template, named like the class, holds its looks and its <see cref="WindowController"/>.
/// A window's Init binds it to what it is about and ends with Controller.Show(); Deinit lets go of that, so that the window can be used again.
/// </summary>
public abstract class BaseWindow : WindowPart
{
    private WindowController? _controller;

    public WindowController Controller => _controller ??= Get<WindowController>()!;

    /// <summary>The window is hidden.</summary>
    public virtual void Deinit() { }

    /// <summary>Comes before the events.</summary>
    public virtual void OnStateChanged(WindowState state) { }

    /// <summary>For windows that the back button does not close.</summary>
    public virtual void OnBackButtonPressed() { }

    public virtual void OnShown() { }

    /// <summary>Whoever wants the window closed calls this: its close button, a click beside it, the back button.</summary>
    public virtual void OnHide() => Controller.Hide();

    /// <summary>It came to the top of the open windows, or another one covers it.</summary>
    public virtual void OnFocusChanged(bool isFocused) { }

    /// <summary>Gives the window's close button the colours of the level, if it has any.</summary>
    protected void TryInitCloseButton(bool isHard) => Node.GetBelow<WindowCloseButton>()?.Init(isHard);
}

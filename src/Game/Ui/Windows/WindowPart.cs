namespace Tillory.Ui;

/// <summary>
/// A window, or a piece of one that is told with each opening what it shows. When the window closes, it stops listening to everything and to its buttons.
/// </summary>
public abstract class WindowPart : GameComponent
{
    /// <summary>Never comes when the window closes before.</summary>
    protected Promise NextClick(Button button)
    {
        var click = new Promise();
        Listen(button, () =>
        {
            if (click.IsPending) click.Resolve();
        });
        return click;
    }
}

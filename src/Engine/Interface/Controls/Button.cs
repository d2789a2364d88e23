namespace Tillory.Engine;

public class Button : Control, IClicked
{
    /// <summary>For what all buttons have in common, such as their sound. Told before the button's own listeners.</summary>
    public static event Action<Button>? AnyClicked;

    public event Action? Clicked;

    public void OnClicked(Touch touch)
    {
        if (!CanInteract) return;
        AnyClicked?.Invoke(this);
        Clicked?.Invoke();
    }

    internal static void Reset() => AnyClicked = null;
}

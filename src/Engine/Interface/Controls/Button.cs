namespace Tillory.Engine;

public class Button : Control, IClicked
{
    public event Action? Clicked;

    /// <summary>Forgets every listener.</summary>
    public void RemoveAllListeners() => Clicked = null;

    public void OnClicked(Touch touch)
    {
        if (CanInteract) Clicked?.Invoke();
    }
}

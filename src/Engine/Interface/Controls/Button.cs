namespace Tillory.Engine;

public class Button : Control
{
    public event Action? Clicked;

    /// <summary>Forgets every listener.</summary>
    public void RemoveAllListeners() => Clicked = null;

    /// <summary>What a click does, without one.</summary>
    public void Click() => Clicked?.Invoke();
}

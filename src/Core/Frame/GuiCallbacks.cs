namespace QN.Utils;

/// <summary>Draws for code that is no component. Works only while it has something to draw: the engine spares a frame without such pages the effort.</summary>
internal sealed class GuiCallbacks : Component, IDrawGui
{
    private readonly List<Action> _actions = [];

    public void AddAction(Action action)
    {
        _actions.Add(action);
        Enabled = true;
    }

    public void RemoveAction(Action action)
    {
        _actions.Remove(action);
        Enabled = _actions.Count > 0;
    }

    void IDrawGui.DrawGui()
    {
        foreach (Action action in _actions) action();
    }
}

namespace Tillory.Common.Meta;

/// <summary>Something that the player has asked for by a tap. The next press anywhere closes it.</summary>
public sealed class OpenUntilPress : GameComponent, IUpdate
{
    private int _openedIn;

    public void Update()
    {
        if (Pointer.WasPressed() && Time.Frame != _openedIn) Node.Active = false;
    }

    protected override void OnEnabled() => _openedIn = Time.Frame;
}

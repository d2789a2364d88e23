namespace Tillory.Common.Meta;

/// <summary>Something that the player has asked for by a tap: they shall see all of it. The next press anywhere else closes it.</summary>
public sealed class OpenUntilPress : GameComponent, IUpdate
{
    private int _openedIn;
    private bool _isRevealed;

    public void Update()
    {
        if (Time.Frame == _openedIn) return;
        if (Pointer.WasPressed() && Touch.Pressed?.IsWithin(Node) != true) Node.Active = false;
        // By now it is as large as its words.
        else if (Changes(ref _isRevealed, true)) Node.GetAbove<MetaCommonComponents>()?.Frame?.Reveal(Node);
    }

    protected override void OnEnabled()
    {
        _openedIn = Time.Frame;
        _isRevealed = false;
    }
}

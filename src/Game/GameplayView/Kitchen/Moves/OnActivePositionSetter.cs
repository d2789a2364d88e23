/*
 * Puts MoveRoot at EnablePos when this component is enabled and at DisablePos when it is disabled;
 * a null place leaves MoveRoot where it is.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Something stands elsewhere while this object is there.</summary>
public sealed class OnActivePositionSetter : GameComponent
{
    public required Node MoveRoot { get; init; }
    public Node? EnablePos { get; init; }
    public Node? DisablePos { get; init; }

    protected override void OnEnabled() => MoveTo(EnablePos);

    protected override void OnDisabled() => MoveTo(DisablePos);

    private void MoveTo(Node? place)
    {
        if (place != null) MoveRoot.Position = place.Position;
    }
}

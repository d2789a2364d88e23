namespace Tillory.Behaviour.Gameplay;

/// <summary>A place that an upgrade will open. Until then a tap there is told so.</summary>
public sealed class ClosedPlace : GameComponent, IClicked
{
    public required RefusalSign Refusal { get; init; }

    void IClicked.OnClicked(Touch touch) => Refusal.Show();
}

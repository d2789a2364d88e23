namespace Tillory.Ui;

/// <summary>Tells when its object appears and disappears.</summary>
public class ActiveSelfNotifier : GameComponent
{
    public EventBus<bool> OnActiveChanged { get; } = new();

    protected override void OnEnabled() => OnActiveChanged.Fire(true);

    protected override void OnDisabled() => OnActiveChanged.Fire(false);
}

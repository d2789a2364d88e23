namespace Tillory.Ui;

/// <summary>Other objects come and go with its own.</summary>
public sealed class SharedActive : GameComponent
{
    public List<Node> Objects { get; init; } = [];

    protected override void OnEnabled() => Objects.ForEach(static item => item.Active = true);

    protected override void OnDisabled() => Objects.ForEach(static item => item.Active = false);
}

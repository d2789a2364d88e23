namespace Tillory.Ui;

/// <summary>Shows one of several things, another one each time.</summary>
public sealed class RandomActivator : GameComponent
{
    [NotNullOrEmptyCollection] public List<Node> Objects { get; init; } = [];

    protected override void OnStarted()
    {
        int shown = Chance.Looks.Next(Objects.Count);
        for (int i = 0; i < Objects.Count; i++) Objects[i].Active = i == shown;
    }
}

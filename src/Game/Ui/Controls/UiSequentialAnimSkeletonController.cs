namespace Tillory.Ui;

/// <summary>Plays some animations of a figure one after the other, again and again.</summary>
public sealed class UiSequentialAnimSkeletonController : GameComponent
{
    public required FigureGraphic Animation { get; init; }

    [NotNullOrEmptyCollection]
    [AnimationName(nameof(Animation))]
    public List<string> AnimationNames { get; init; } = [];

    public void StartLoop() => Play(0);

    protected override void OnEnabled() => StartLoop();

    protected override void OnDisabled() => Animation.Player.Clear();

    private void Play(int index) => Animation.Player.Play(AnimationNames[index]).Completed += () => Play((index + 1) % AnimationNames.Count);
}

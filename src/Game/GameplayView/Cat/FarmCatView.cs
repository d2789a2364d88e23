namespace Tillory.Behaviour.Gameplay;

/// <summary>How the cat moves, and what it says.</summary>
public sealed class FarmCatView : GameComponent
{
    public required FarmCat FarmCat { get; init; }
    public required FigureView Animation { get; init; }
    public required Node Bubble { get; init; }
    public required LocaleTextDynamic BubbleText { get; init; }

    /// <summary>The bubble can be tapped in place of the cat.</summary>
    public required Button BubbleButton { get; init; }

    [AnimationName(nameof(Animation))] public required string WalkAnimationName { get; init; }
    [AnimationName(nameof(Animation))] public required string InterruptAnimationName { get; init; }
    [AnimationName(nameof(Animation))] public required string WaitingAnimationName { get; init; }

    protected override void OnCreated()
    {
        BubbleButton.Clicked += FarmCat.OnTap;
        Listen(FarmCat.OnStateChanged, Show);
        Show(FarmCat.CurState);
    }

    private void Show(FarmCat.FarmCatState state)
    {
        (string animation, string text) = state switch
        {
            FarmCat.FarmCatState.WalkingInterrupted => (InterruptAnimationName, "Gameplay.Cat.Meow"),
            FarmCat.FarmCatState.WaitingTap => (WaitingAnimationName, "Gameplay.Cat.WantsFish"),
            _ => (WalkAnimationName, ""),
        };
        Animation.Player.Play(animation, loop: true);
        Bubble.Active = text.Length > 0;
        Bubble.LocalScale = FarmCat.Node.LocalScale; // the cat may be mirrored; its words are not
        if (text.Length > 0) BubbleText.SetText(text);
    }
}

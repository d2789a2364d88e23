namespace Tillory.Ui;

/// <summary>A close button that goes with the colours of a hard level.</summary>
public sealed class WindowCloseButton : GameComponent
{
    public required Image Icon { get; init; }
    public required Sprite NormalSprite { get; init; }
    public required Sprite HardSprite { get; init; }

    public void Init(bool isHard) => Icon.Sprite = isHard ? HardSprite : NormalSprite;
}

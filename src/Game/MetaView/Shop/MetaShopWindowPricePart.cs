namespace Tillory.MetaView;

/// <summary>What something in the shop costs of one thing. Stands in another colour while the player has less.</summary>
public sealed class MetaShopWindowPricePart : GameComponent
{
    public required Image IconImage { get; init; }
    public required Label AmountText { get; init; }
    public Color CoveredColor { get; init; }
    public Color MissingColor { get; init; }

    public void InitSoft(MetaPricePart part) => Show(part, $"{part.Price}");

    public void Init(MetaPricePart part) => Show(part, $"{Math.Min(part.Owned, part.Price)}/{part.Price}");

    public void InitDisabled() => Node.Active = false;

    private void Show(MetaPricePart part, string text)
    {
        IconImage.Sprite = part.Icon;
        AmountText.Text = text;
        AmountText.Color = part.IsCovered ? CoveredColor : MissingColor;
        Node.Active = true;
    }
}

namespace Tillory.MetaView;

/// <summary>One part of a price.</summary>
public sealed class MetaRestorationWindowItem : GameComponent
{
    public required Image Icon { get; init; }
    public required Label Text { get; init; }

    /// <summary>Stands where the player has all of it already. Rows without it show only what things cost.</summary>
    public required Node Checkmark { get; init; }

    public void InitPrice(MetaPricePart part) => Show(part.Icon, part.Price, isCovered: false);

    /// <summary>What the player still needs of it.</summary>
    public void InitLacking(MetaPricePart part) => Show(part.Icon, part.IsCovered ? part.Price : part.Price - part.Owned, part.IsCovered);

    public void InitDisabled() => Node.Active = false;

    private void Show(Sprite? icon, int amount, bool isCovered)
    {
        Icon.Sprite = icon;
        Text.Text = $"{amount}";
        Checkmark.Active = isCovered;
        Node.Active = true;
    }
}

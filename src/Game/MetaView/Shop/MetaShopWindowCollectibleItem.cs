/*
 * Shows the player's amount of one material: Init writes the current amount and then follows its
 * changes, while SetOnTop and ResetSorting raise the canvas and give up its own sorting again.
 */
namespace Tillory.MetaView;

/// <summary>How much the player has of a material.</summary>
public sealed class MetaShopWindowCollectibleItem : WindowPart
{
    public required Canvas Canvas { get; init; }
    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    public CollectibleType CollectibleType { get; private set; }

    public void Init(CollectibleType type, CollectiblesController collectibles, SpriteSetupController sprites)
    {
        CollectibleType = type;
        Icon.Sprite = sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(type);
        AmountText.Text = $"{collectibles.GetCollectibleAmount(type)}";
        // Changes of other materials arrive here too and are filtered out; the amount received
        // replaces the text and is not added to it.
        Listen(collectibles.OnCollectibleAmountChanged, change =>
        {
            if (change.CollectibleType == type) AmountText.Text = $"{change.Amount}";
        });
        Node.Active = true;
    }

    public void SetOnTop() => Canvas.Lift();

    public void ResetSorting() => Canvas.OwnSorting = false;
}

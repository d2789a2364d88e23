/*
 * Fills one row for a missing material with its icon, its localised name and the amount, then
 * activates the node.
 */
namespace Tillory.MetaView;

/// <summary>A material that the player lacks.</summary>
public sealed class MetaShopWindowBuyCollectiblesModuleCollectibleItem : GameComponent
{
    public required Image CollectibleIconImage { get; init; }
    public required LocaleTextDynamic CollectibleNameText { get; init; }
    public required Label CollectibleAddAmountText { get; init; }

    public void Init(MetaObjectCollectiblePriceInfo missing, SpriteSetupController sprites)
    {
        // Without a sprite setup the icon becomes null, and the name and amount still appear.
        CollectibleIconImage.Sprite = sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(missing.Type);
        CollectibleNameText.SetText($"Meta.Collectibles.{missing.Type.ConvertToString()}");
        CollectibleAddAmountText.Text = $"+{missing.Amount}";
        Node.Active = true;
    }
}

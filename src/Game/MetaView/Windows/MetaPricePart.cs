namespace Tillory.MetaView;

/// <summary>Money or a material that something in the town costs, and what the player has of it.</summary>
public readonly record struct MetaPricePart(Sprite? Icon, int Price, int Owned)
{
    public bool IsCovered => Owned >= Price;

    public static MetaPricePart OfSoft(int price, SpriteSetupController sprites, BalanceController balance) =>
        new(sprites.SharedSpriteSetup?.GetSharedSprite(SharedSpriteType.IconSoft), price, balance.Soft);

    public static MetaPricePart Of(MetaObjectCollectiblePriceInfo part, SpriteSetupController sprites, CollectiblesController collectibles) => new(
        sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(part.Type), part.Amount,
        collectibles.GetCollectibleAmount(part.Type));

    /// <summary>All parts: money comes first, unless it costs none.</summary>
    public static List<MetaPricePart> AllOf(
        MetaObjectPriceInfo price, SpriteSetupController sprites, BalanceController balance, CollectiblesController collectibles)
    {
        List<MetaPricePart> parts = price.CollectiblePriceInfos.ConvertAll(part => Of(part, sprites, collectibles));
        if (price.Soft > 0) parts.Insert(0, OfSoft(price.Soft, sprites, balance));
        return parts;
    }
}

namespace Tillory.MetaView;

/// <summary>Money or a material that something in the town costs, and what the player has of it.</summary>
public readonly record struct MetaPricePart(Sprite? Icon, int Price, int Owned)
{
    public bool IsCovered => Owned >= Price;

    public static MetaPricePart OfSoft(int price, GameState state) =>
        new(state.SpriteSetupController.SharedSpriteSetup?.GetSharedSprite(SharedSpriteType.IconSoft), price, state.BalanceController.Soft);

    public static MetaPricePart Of(MetaObjectCollectiblePriceInfo part, GameState state) => new(
        state.SpriteSetupController.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(part.Type), part.Amount,
        state.CollectiblesController.GetCollectibleAmount(part.Type));

    /// <summary>All parts: money comes first, unless it costs none.</summary>
    public static List<MetaPricePart> AllOf(MetaObjectPriceInfo price, GameState state)
    {
        List<MetaPricePart> parts = price.CollectiblePriceInfos.ConvertAll(part => Of(part, state));
        if (price.Soft > 0) parts.Insert(0, OfSoft(price.Soft, state));
        return parts;
    }
}

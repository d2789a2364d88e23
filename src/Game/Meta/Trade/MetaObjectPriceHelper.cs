namespace Tillory.Utils;

/// <summary>Pays for what is built in the town: all of the price or nothing.</summary>
public static class MetaObjectPriceHelper
{
    public static bool CanBuy(MetaObjectPriceInfo price, BalanceController balance, CollectiblesController collectibles) =>
        balance.IsEnoughSoft(price.Soft) && price.CollectiblePriceInfos.TrueForAll(part => collectibles.CanSubtractCollectible(part.Type, part.Amount));

    /// <param name="source">What the money is spent on, for analytics.</param>
    public static bool TryBuy(MetaObjectPriceInfo price, BalanceController balance, CollectiblesController collectibles, string source) =>
        CanBuy(price, balance, collectibles) && balance.TryBuy(price.Soft, source, () =>
        {
            foreach (MetaObjectCollectiblePriceInfo part in price.CollectiblePriceInfos) collectibles.SubtractCollectible(part.Type, part.Amount);
            return true;
        });
}

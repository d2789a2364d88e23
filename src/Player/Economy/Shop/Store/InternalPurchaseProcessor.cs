namespace Tillory.Shop;

/// <summary>Puts what was bought straight into the player's stock.</summary>
public sealed class InternalPurchaseProcessor(IRewardProcessor rewards)
{
    public void ProcessPurchase(IProductInfo product)
    {
        string source = product.Type switch
        {
            ProductType.SoftPack => "soft_pack",
            ProductType.Sale => "sale",
            ProductType.NoAdsOffer => "no_ads_offer",
            _ => "bundle",
        };
        if (ShopController.ConvertProductInfoToRewardInfo(product) is { } reward) rewards.ApplyReward(reward, source);
        else Log.TraceErrorFormat(LogTag.IAP, "ShopController.ProcessProductPurchase: unsupported product type '{0}'", product.Type.ConvertToString());
    }
}

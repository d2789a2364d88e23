namespace Tillory.Shop;

/// <summary>Puts what was bought straight into the player's stock.</summary>
public sealed class InternalPurchaseProcessor(BalanceController balance, LivesController lives, BoostersController boosters)
{
    public void ProcessPurchase(IProductInfo product)
    {
        switch (product)
        {
            case ShopBundleInfo bundle:
                Grant(bundle, "bundle");
                break;
            case ShopSoftPackInfo pack:
                balance.AddSoft(pack.Soft, "soft_pack");
                break;
            case SaleInfo sale:
                Grant(sale, "sale");
                foreach (RewardUnlimitedBoosterInfo booster in sale.UnlimitedBoosters) boosters.AddUnlimitedBooster(booster.BoosterType, booster.Time, "sale");
                break;
            case ShopNoAdsOfferInfo offer:
                Grant(offer, "no_ads_offer");
                break;
            default:
                Log.TraceErrorFormat(LogTag.IAP, "ShopController.ProcessProductPurchase: unsupported product type '{0}'", product.Type.ConvertToString());
                break;
        }
    }

    private void Grant(BaseBundleInfo bundle, string source)
    {
        balance.AddSoft(bundle.Soft, source);
        lives.AddUnlimitedLives(bundle.UnlimitedLives, source);
        foreach (RewardBoosterInfo booster in bundle.Boosters) boosters.AddBooster(booster.BoosterType, booster.Amount, source);
    }
}

namespace Tillory.Core.Controller;

/// <summary>Offers to play without ads to whoever has seen one and has never paid.</summary>
public sealed class NoAdsOfferController(ISavedGame owner, TimeController time, DefsController defs, ShopController shop, AdvertisementController advertisement)
    : RecordController<NoAdsOfferControllerState>(owner)
{
    public override string Name => "no_ads_offer";

    public bool IsFeatureEnabled => defs.GetFeature(FeatureNames.NoAdsOffer);

    public bool CanShowNoAdsOffer
    {
        get
        {
            bool canShow = IsFeatureEnabled && shop.Store.HasCashDesk && !shop.IsPayer && advertisement.AnyInterstitialsWatched;
            Saved.IsOfferEnabledLogged |= canShow;
            return canShow;
        }
    }

    /// <summary>The offer may show itself now, without being asked for.</summary>
    public bool CanShowNoAdsOfferWindow => CanShowNoAdsOffer && shop.NoAdsOfferInfo is { } offer
        && (LastNoAdsOfferWindowShownTime == DateTime.MinValue || (time.InterpolatedTime - LastNoAdsOfferWindowShownTime).Duration() >= offer.ShowInterval.Span);

    /// <summary>The earliest date there is until it has.</summary>
    public DateTime LastNoAdsOfferWindowShownTime
    {
        get => Saved.LastWindowShowTime;
        set
        {
            if (value == Saved.LastWindowShowTime) return;
            Saved.LastWindowShowTime = value;
            Owner.Save();
        }
    }

    public void OnNoAdsOfferWindowShown() => LastNoAdsOfferWindowShownTime = time.InterpolatedTime;
}

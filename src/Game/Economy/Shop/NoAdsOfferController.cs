/*
 * Ties the saved state of the offer to the record named "no_ads_offer" through the base class.
 */
using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Offers to play without ads.</summary>
public sealed class NoAdsOfferController(GameState owner, TimeController time, DefsController defs, ShopController shop, AdvertisementController advertisement)
    : RecordController<NoAdsOfferControllerState>(owner)
{
    public override string Name => "no_ads_offer";
}

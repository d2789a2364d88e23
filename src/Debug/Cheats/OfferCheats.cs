/*
 * Resets and forces what sales, segments, rating and cross promotion remember about the player.
 * Sale states are removed one by one through the saved state, while the rest is handed straight to
 * the controllers or to the promotion system behind them.
 */
namespace Tillory.Cheats;

/// <summary>What the player is offered and asked, and for what.</summary>
public static class OfferCheats
{
    extension(SalesController sales)
    {
        public void CheatResetActiveSaleStates()
        {
            // Walks a copy of the names, so that the removals cannot disturb the loop.
            foreach (string name in sales.ActiveSaleStates.Keys.ToArray()) sales.Saved.RemoveActiveSaleState(name);
        }

        public void CheatResetFinishedSaleStates()
        {
            foreach (string name in sales.FinishedSaleStates.Keys.ToArray()) sales.Saved.RemoveFinishedSaleState(name);
        }
    }

    extension(SegmentationController segmentation)
    {
        public void CheatUpdateSegments() => segmentation.UpdateSegments();
    }

    extension(RateMeController rateMe)
    {
        /// <summary>Counts the question at a level as asked.</summary>
        public void TryCheatShowAddOnLevel(LevelId levelId) => rateMe.SkipLevel(levelId);
    }

    /// <summary>
    /// The list of app ids is a union, so an id that stands in both sources comes up once.
    /// </summary>
    extension(CrossPromoController promo)
    {
        public void CheatForceCountAppAsInstalled(string appId) => promo.System.ForceCountAppAsInstalled(appId);

        public void CheatRemoveForceInstallationStatus(string appId) => promo.System.RemoveForceInstallationStatus(appId);

        /// <summary>Our own games, and all that the configs show.</summary>
        public IEnumerable<string> CheatGetAppIds() => AppDetect.AvailableAppIds.Union(promo.System.PromoProjects);

        public bool CheatIsAppForceInstalled(string appId) => promo.System.IsFakeAppInstalled(appId);
    }
}

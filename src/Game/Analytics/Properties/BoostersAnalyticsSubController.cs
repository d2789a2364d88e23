/*
 * Tells how many boosters of each type the player has, which unlimited ones are active, and what
 * the whole stock is worth in soft currency. Prices come from the defs and are kept after the
 * first lookup.
 */
using System.Globalization;

namespace Tillory.Core.Controller.Analytics;

public sealed class BoostersAnalyticsSubController(DefsController defs, BoostersController boosters) : BaseAnalyticsSubController
{
    /// <summary>
    /// Kept as long as this object lives, Reset included; a price changed in the defs later is not
    /// seen.
    /// </summary>
    private readonly Dictionary<BoosterType, float> _prices = [];

    public override void Init()
    {
        RefreshOn<BoosterAmountChanged>();
        RefreshOn<UnlimitedBoosterActiveChanged>();
    }

    public override void UpdateUserProperties()
    {
        float worth = 0;
        foreach (BoosterType type in BoosterTypes.All)
        {
            string name = FarmAnalyticsHelper.GetBoosterTypeString(type)!;
            int count = boosters.GetBoosterAmount(type);
            // Types the player has none of add nothing, and their price is not looked up.
            if (count > 0) worth += count * GetBoosterPrice(type);
            UserProperty.Tell(UserProperties.GetBoosterCountPropertyName(name), count);
            if (BoostersController.IsBoosterTypePreGameBooster(type))
                UserProperty.Tell(UserProperties.GetUnlimitedBoosterPropertyName(name), boosters.IsUnlimitedBoosterActive(type) ? 1 : 0);
        }
        // The invariant culture keeps a point as the decimal sign in any language.
        UserProperty.Tell(UserProperties.BoostersInSoft, worth.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Of one, to a tenth of a coin.</summary>
    private float GetBoosterPrice(BoosterType type)
    {
        if (_prices.TryGetValue(type, out float known)) return known;
        BoosterInfo? info = defs.GetBoosterInfo(type);
        if (info == null) Log.TraceErrorFormat(FarmLogTag.Analytics, "BoosterInfo for BoosterType '{0}' is null", type);
        // A pack of 3 for 100 gives 1000 / 3 = 333.3, rounded to 333, so 33.3 each. Missing info
        // or an amount of zero gives 0, which is kept too, so the error is logged once per type.
        return _prices[type] = info is { BuyAmount: > 0 } ? MathF.Round(info.PriceSoft * 10f / info.BuyAmount) / 10 : 0;
    }
}

/*
 * Turns booster types into the names that analytics events carry, with fixed names for special
 * cases and, for other boosters, a prefix before the lower-case type name.
 */
namespace Tillory.Analytics;

/// <summary>Names that several events use.</summary>
public static class FarmAnalyticsHelper
{
    /// <summary>Null for <see cref="BoosterType.Unknown"/>.</summary>
    public static string? GetBoosterTypeString(BoosterType type) => type switch
    {
        BoosterType.Unknown => null,
        BoosterType.Shield => "boost_non-stick",
        BoosterType.PanicButton => "boost_panic_button",
        _ => "boost_" + type.ConvertToString().ToLowerInvariant(),
    };

    /// <summary>Null for one that analytics do not know.</summary>
    public static string? GetLoseBoosterTypeString(LoseBoosterType type)
    {
        switch (type)
        {
            case LoseBoosterType.Customers: return "additional_visitors";
            case LoseBoosterType.Time: return "additional_time";
            case LoseBoosterType.SecondChance: return "retry";
            // An unlisted type is logged and gives null instead of throwing, so a new type needs
            // its own case here to be told.
            default:
                Log.TraceErrorFormat(FarmLogTag.Analytics, "Unsupported lose booster type '{0}'", type);
                return null;
        }
    }
}

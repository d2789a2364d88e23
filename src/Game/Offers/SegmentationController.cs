/*
 * Works out which of the config's segments fit the player and keeps their names in the save.
 * UpdateSegments does this after loading, when a new config comes and whenever PlayerHasSegment is
 * asked. CheckCondition picks the player's value for a condition and, except for MadePurchase, has
 * it compared by CheckText, CheckNumber or CheckFlag. A condition whose test value or check type
 * cannot be used there counts as not met, which leaves the player out of the segment.
 */
using System.Globalization;

namespace Tillory.Core.Controller;

/// <summary>Sorts the player into segments, which get offers of their own.</summary>
public sealed class SegmentationController(
    ISavedGame owner, IConfigsLoader configs, BalanceController balance, ProgressController progress, ShopController shop,
    GeoInformationController geoInformation, LocaleController locale, TimeController time, TimeInGameController timeInGame,
    AnalyticsController analytics)
    : RecordController<SegmentationControllerState>(owner)
{
    private const float SecondsOfDay = 24 * 60 * 60;

    private SegmentationConfig? _config;

    public override string Name => "segmentation";

    /// <summary>As they were when somebody last asked.</summary>
    public IReadOnlyList<string> AllSavedSegments => Saved.Segments;

    public override void PostLoad() => UpdateSegments();

    public override void TryRefreshConfig()
    {
        if (configs.GetLatest<SegmentationConfig>() is not { } config || config == _config) return;
        _config = config;
        // A new player has no next level before everything is loaded.
        if (progress.NextRegularLevelId.IsValid) UpdateSegments();
    }

    public bool PlayerHasSegment(string name)
    {
        // Money, level and time change without notice to this class, so the answer is worked out
        // at each call, and this can save the game.
        UpdateSegments();
        return Saved.Segments.Contains(name);
    }

    private static bool CheckText(SegmentConditionInfo condition, string value)
    {
        if (!TrySplit(condition, out string[] parts)) return false;
        // The parts are alternatives: with "DE,FR", Equals holds for either of them, and NotEquals
        // only for something else, such as "IT". Case and blanks count, so "DE, FR" does not match
        // "FR".
        return condition.CheckType switch
        {
            SegmentConditionCheckType.Equals => parts.Contains(value),
            SegmentConditionCheckType.NotEquals => !parts.Contains(value),
            _ => RefuseCheckType(condition),
        };
    }

    private static bool CheckNumber(SegmentConditionInfo condition, int value)
    {
        if (!TrySplit(condition, out string[] parts)) return false;
        int[] numbers = new int[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            // One bad part fails the whole condition: "3,x" is not met even by 3. Blanks around a
            // number do no harm.
            if (int.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i])) continue;
            Log.TraceErrorFormat(FarmLogTag.Segmentation, "Can't parse to int test value part '{0}'", parts[i]);
            return false;
        }
        if (condition.CheckType == SegmentConditionCheckType.Equals) return numbers.Contains(value);
        if (condition.CheckType == SegmentConditionCheckType.NotEquals) return !numbers.Contains(value);
        // Greater and less need a single bound, so "10,20" is refused here.
        if (numbers is not [int number])
        {
            Log.TraceErrorFormat(FarmLogTag.Segmentation, "Unsupported test value split length '{0}'", numbers.Length);
            return false;
        }
        return condition.CheckType switch
        {
            SegmentConditionCheckType.Greater => value > number,
            SegmentConditionCheckType.GreaterOrEquals => value >= number,
            SegmentConditionCheckType.Less => value < number,
            SegmentConditionCheckType.LessOrEquals => value <= number,
            _ => RefuseCheckType(condition),
        };
    }

    private static bool CheckFlag(SegmentConditionInfo condition, bool value)
    {
        // Takes true and false in upper or lower case; "1" is refused.
        if (!bool.TryParse(condition.TestValueRaw, out bool expected))
        {
            Log.TraceErrorFormat(FarmLogTag.Segmentation, "Can't parse to bool test value '{0}'", condition.TestValueRaw);
            return false;
        }
        return condition.CheckType switch
        {
            SegmentConditionCheckType.Equals => value == expected,
            SegmentConditionCheckType.NotEquals => value != expected,
            _ => RefuseCheckType(condition),
        };
    }

    private static bool TrySplit(SegmentConditionInfo condition, out string[] parts)
    {
        parts = condition.TestValueRaw.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > 0) return true;
        Log.TraceError(FarmLogTag.Segmentation, "Test value split is empty");
        return false;
    }

    private static bool RefuseCheckType(SegmentConditionInfo condition)
    {
        Log.TraceErrorFormat(FarmLogTag.Segmentation, "Unsupported check '{0}' of '{1}'", condition.CheckType, condition.ParameterType);
        return false;
    }

    internal void UpdateSegments()
    {
        if (_config == null) return;
        // All conditions must hold, so a segment without any fits every player. The names keep the
        // order of the config.
        List<string> segments = [.. _config.SegmentInfos.Where(info => info.ConditionInfos.TrueForAll(CheckCondition)).Select(static info => info.Name)];
        // Spares a save when nothing has changed, as this runs at each PlayerHasSegment. The order
        // counts too: the same names in another order are saved again.
        if (segments.SequenceEqual(Saved.Segments)) return;
        Saved.Segments = segments;
        Owner.Save();
    }

    /// <summary>
    /// Amounts of money are rounded down, so 4.99 counts as 4. Whoever is no payer gets
    /// int.MaxValue days since the last purchase, so "greater than 30" holds and "less than 30"
    /// does not. MadePurchase hands the whole test value to IsBought and ignores the check type. An
    /// unknown parameter is not met, and nothing is logged.
    /// </summary>
    private bool CheckCondition(SegmentConditionInfo condition) => condition.ParameterType switch
    {
        SegmentConditionParameterType.CountryCode => CheckText(condition, geoInformation.UserCountryCode),
        SegmentConditionParameterType.Language => CheckText(condition, locale.CurrentLocaleString),
        SegmentConditionParameterType.Soft => CheckNumber(condition, balance.Soft),
        SegmentConditionParameterType.Level => CheckNumber(condition, progress.NextRegularLevelId.GlobalIndex),
        SegmentConditionParameterType.TotalDaysInGame => CheckNumber(condition, (int)MathF.Round(timeInGame.TotalTimeInGame / SecondsOfDay)),
        SegmentConditionParameterType.DaysSinceLastSession => CheckNumber(condition, GetDaysSince(analytics.PreviousSessionEnd)),
        SegmentConditionParameterType.Payer => CheckFlag(condition, shop.IsPayer),
        SegmentConditionParameterType.DaysSinceLastPurchase => CheckNumber(condition, shop.IsPayer ? GetDaysSince(shop.GetLastPurchaseTime()) : int.MaxValue),
        SegmentConditionParameterType.MaxPurchase => CheckNumber(condition, (int)MathF.Floor(shop.GetBiggestPaymentPrice())),
        SegmentConditionParameterType.FirstPurchase => CheckNumber(condition, (int)MathF.Floor(shop.GetFirstPaymentPrice())),
        SegmentConditionParameterType.TotalPurchase => CheckNumber(condition, (int)MathF.Floor(shop.GetTotalSpent())),
        SegmentConditionParameterType.TotalPurchaseLastMonth => CheckNumber(condition, (int)MathF.Floor(shop.GetTotalSpentLastMonth())),
        SegmentConditionParameterType.MadePurchase => shop.IsBought(condition.TestValueRaw),
        _ => false,
    };

    /// <summary>
    /// Rounds to the nearest whole day, and a half to the even one: 11 hours give 0, 36 hours (1.5)
    /// give 2, and 60 hours (2.5) give 2 as well.
    /// </summary>
    private int GetDaysSince(DateTime moment) => (int)MathF.Round((float)(time.InterpolatedTime - moment).TotalDays);
}

/*
 * Names the player's values that a segment's condition can test. CountryCode, being 0, is also
 * what CustomEnumTypeParser gives for empty or unreadable text.
 */
namespace Tillory.Common;

/// <summary>What a segment knows its players by.</summary>
public enum SegmentConditionParameterType
{
    CountryCode = 0,
    Language = 1,
    Soft = 2,
    Level = 3,
    TotalDaysInGame = 4,
    DaysSinceLastSession = 5,
    Payer = 6,
    DaysSinceLastPurchase = 7,
    MaxPurchase = 8,
    FirstPurchase = 9,
    TotalPurchase = 10,
    TotalPurchaseLastMonth = 11,
    MadePurchase = 12,
}

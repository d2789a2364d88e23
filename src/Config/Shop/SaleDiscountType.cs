namespace Tillory.Common;

/// <summary>What the tag of a sale says.</summary>
public enum SaleDiscountType
{
    None = 0,
    LesserPrice = 1,
    BiggerReward = 2,
}

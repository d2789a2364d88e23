namespace Tillory.Common;

/// <summary>Where a sale is offered.</summary>
public enum SalePlacementType
{
    Shop = 0,
    Meta = 1,
}

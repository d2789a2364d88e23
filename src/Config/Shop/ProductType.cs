namespace Tillory.Common;

/// <summary>What can be bought for real money. Saved by name.</summary>
public enum ProductType
{
    Unknown = -1,
    Bundle = 0,
    SoftPack = 1,
    Sale = 2,
    StarterPackBundle = 3,
    Additional = 4,
    NoAdsOffer = 5,
}

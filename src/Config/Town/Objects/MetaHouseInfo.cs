namespace Tillory.Core.Config;

/// <summary>Where people live, who want what the town makes.</summary>
public sealed class MetaHouseInfo : PurchasableMetaObjectInfo
{
    /// <summary>The people who can be out shopping at once.</summary>
    [ConfigValue("couriers"), AtLeast(1)] public int Couriers { get; private set; }
}

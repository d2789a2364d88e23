namespace Tillory.Common.Meta;

/// <summary>The shelves of the town's shop.</summary>
public enum MetaObjectShopCategoryType
{
    Unknown = 0,
    Road = 1,
    House = 2,
    RawProduction = 3,
    Production = 4,
    Social = 5,
    Decor = 6,
    Inventory = 100,
}

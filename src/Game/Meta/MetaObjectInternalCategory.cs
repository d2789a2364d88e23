namespace Tillory.Common.Meta;

/// <summary>What a thing of the town is for the town itself. The shop has shelves of its own: <see cref="MetaObjectShopCategoryType"/>.</summary>
public enum MetaObjectInternalCategory
{
    Unknown = 0,
    Road = 1,
    House = 2,
    Factory = 3,
    Market = 4,
    Decor = 5,
    RestorationObject = 6,
}

using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <content>All that can stand in the town, and what each thing is.</content>
public sealed partial class MetaController
{
    public PurchasableMetaObjectInfo? GetObjectInfo(string type) => throw new NotImplementedException(type);

    public bool TryGetRoadInfo(string type, [NotNullWhen(true)] out PurchasableMetaObjectInfo? info) => throw new NotImplementedException(type);

    public bool TryGetDecorInfo(string type, [NotNullWhen(true)] out MetaDecorInfo? info) => throw new NotImplementedException(type);

    public bool TryGetHouseInfo(string type, [NotNullWhen(true)] out MetaHouseInfo? info) => throw new NotImplementedException(type);

    public bool TryGetFactoryInfo(string type, [NotNullWhen(true)] out MetaFactoryInfo? info) => throw new NotImplementedException(type);

    public bool TryGetMarketInfo(string type, [NotNullWhen(true)] out MetaMarketInfo? info) => throw new NotImplementedException(type);

    public IReadOnlyList<PurchasableMetaObjectInfo> GetAllObjectInfos() => throw new NotImplementedException();

    public IReadOnlyList<PurchasableMetaObjectInfo>? GetObjectInfosForShopCategory(MetaObjectShopCategoryType category) => throw new NotImplementedException();

    public MetaObjectPriceInfo? GetObjectPriceInfo(string type) => throw new NotImplementedException();

    public MetaObjectInternalCategory GetMetaObjectInternalCategory(string type) => throw new NotImplementedException();

    public bool IsObjectRoad(string type) => GetMetaObjectInternalCategory(type) == MetaObjectInternalCategory.Road;

    public bool IsObjectHouse(string type) => GetMetaObjectInternalCategory(type) == MetaObjectInternalCategory.House;

    public bool IsObjectFactory(string type) => GetMetaObjectInternalCategory(type) == MetaObjectInternalCategory.Factory;

    public bool IsObjectMarket(string type) => GetMetaObjectInternalCategory(type) == MetaObjectInternalCategory.Market;

    public bool IsObjectDecor(string type) => GetMetaObjectInternalCategory(type) == MetaObjectInternalCategory.Decor;

    public MetaHouseInfo? GetHouseInfo(string type) => throw new NotImplementedException();

    public MetaFactoryInfo? GetFactoryInfo(string type) => throw new NotImplementedException();

    public MetaMarketInfo? GetMarketInfo(string type) => throw new NotImplementedException();

    /// <summary>What the customers of a market or a café pay.</summary>
    public MetaOrderLogicInfo? GetOrderLogicInfo(string type) => throw new NotImplementedException();

    /// <summary>Null for a material that this town does not know.</summary>
    public MetaCollectibleInfo? GetCollectibleInfo(CollectibleType type)
    {
        MetaCollectibleInfo? found = _metaConfig.CollectibleInfos.Find(info => info.CollectibleType == type);
        // A game without the town's configs has no materials at all.
        if (found == null && CollectibleInfos.Count > 0)
            Log.TraceErrorFormat(FarmLogTag.Collectibles, "No MetaCollectibleInfo for collectible type '{0}'", type.ConvertToString());
        return found;
    }

    public int GetCollectiblePrice(CollectibleType type) => GetCollectibleInfo(type)?.Price ?? 0;

    private void ClearCatalogueCaches() { }
}

using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <content>All that can stand in the town, and what each thing is. What is asked for often is looked up once for each set of configs.</content>
public sealed partial class MetaController
{
    private readonly List<PurchasableMetaObjectInfo> _allInfos = [];
    private readonly Dictionary<MetaObjectShopCategoryType, List<PurchasableMetaObjectInfo>> _shopCategories = [];
    private readonly Dictionary<string, MetaObjectInternalCategory> _internalCategories = [];
    private readonly Dictionary<string, MetaOrderLogicInfo> _orderLogics = [];

    public PurchasableMetaObjectInfo? GetObjectInfo(string type)
    {
        PurchasableMetaObjectInfo? found = FindObjectInfo(type);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.State, "Can't find meta object info for type '{0}'", type);
        return found;
    }

    public bool TryGetRoadInfo(string type, [NotNullWhen(true)] out PurchasableMetaObjectInfo? info) => TryFind(_metaConfig.RoadInfos, type, out info);

    public bool TryGetDecorInfo(string type, [NotNullWhen(true)] out MetaDecorInfo? info) => TryFind(_metaConfig.DecorInfos, type, out info);

    public bool TryGetHouseInfo(string type, [NotNullWhen(true)] out MetaHouseInfo? info) => TryFind(_metaConfig.HouseInfos, type, out info);

    public bool TryGetFactoryInfo(string type, [NotNullWhen(true)] out MetaFactoryInfo? info) => TryFind(_metaConfig.FactoryInfos, type, out info);

    public bool TryGetMarketInfo(string type, [NotNullWhen(true)] out MetaMarketInfo? info) => TryFind(_metaConfig.MarketInfos, type, out info);

    public IReadOnlyList<PurchasableMetaObjectInfo> GetAllObjectInfos()
    {
        if (_allInfos.Count == 0) _allInfos.AddRange([.. RoadInfos, .. DecorInfos, .. HouseInfos, .. FactoryInfos, .. MarketInfos]);
        return _allInfos;
    }

    /// <summary>What lies on a shelf of the shop. Null for storage, which is no shelf.</summary>
    public IReadOnlyList<PurchasableMetaObjectInfo>? GetObjectInfosForShopCategory(MetaObjectShopCategoryType category)
    {
        if (category is MetaObjectShopCategoryType.Unknown or MetaObjectShopCategoryType.Inventory)
        {
            Log.TraceError(FarmLogTag.Meta, $"Invalid category type '{category}'");
            return null;
        }
        if (!_shopCategories.TryGetValue(category, out List<PurchasableMetaObjectInfo>? infos))
            _shopCategories[category] = infos = [.. GetAllObjectInfos().Where(info => info.CategoryType == category)];
        return infos;
    }

    public MetaObjectPriceInfo? GetObjectPriceInfo(string type) => GetObjectInfo(type)?.PriceInfo;

    public MetaObjectInternalCategory GetMetaObjectInternalCategory(string type)
    {
        if (type.Length == 0)
        {
            Log.TraceError(FarmLogTag.Meta, "MetaController.GetMetaObjectInternalCategory: objectType is null or empty");
            return MetaObjectInternalCategory.Unknown;
        }
        if (_internalCategories.TryGetValue(type, out MetaObjectInternalCategory known)) return known;
        MetaObjectInternalCategory found = FindInternalCategory(type);
        if (found == MetaObjectInternalCategory.Unknown)
            Log.TraceErrorFormat(FarmLogTag.Meta, "MetaController.GetMetaObjectInternalCategory: '{0}' is not a meta object type", type);
        return _internalCategories[type] = found;
    }

    public bool CheckMetaObjectInternalCategory(string type, MetaObjectInternalCategory category) => GetMetaObjectInternalCategory(type) == category;

    public bool IsObjectRoad(string type) => CheckMetaObjectInternalCategory(type, MetaObjectInternalCategory.Road);

    public bool IsObjectHouse(string type) => CheckMetaObjectInternalCategory(type, MetaObjectInternalCategory.House);

    public bool IsObjectFactory(string type) => CheckMetaObjectInternalCategory(type, MetaObjectInternalCategory.Factory);

    public bool IsObjectMarket(string type) => CheckMetaObjectInternalCategory(type, MetaObjectInternalCategory.Market);

    public bool IsObjectDecor(string type) => CheckMetaObjectInternalCategory(type, MetaObjectInternalCategory.Decor);

    public MetaHouseInfo? GetHouseInfo(string type)
    {
        if (!TryGetHouseInfo(type, out MetaHouseInfo? info))
            Log.TraceErrorFormat(FarmLogTag.State, "MetaController.GetHouseInfo: '{0}' is not a house type", type);
        return info;
    }

    public int GetHouseCouriers(string type) => GetHouseInfo(type)?.Couriers ?? 0;

    public MetaFactoryInfo? GetFactoryInfo(string type)
    {
        if (!TryGetFactoryInfo(type, out MetaFactoryInfo? info))
            Log.TraceErrorFormat(FarmLogTag.State, "MetaController.GetFactoryWorkers: '{0}' is not a factory type", type);
        return info;
    }

    public MetaMarketInfo? GetMarketInfo(string type)
    {
        if (!TryGetMarketInfo(type, out MetaMarketInfo? info))
            Log.TraceErrorFormat(FarmLogTag.State, "MetaController.GetMarketInfo: '{0}' is not a market type", type);
        return info;
    }

    /// <summary>What the customers of a market or a café pay.</summary>
    public MetaOrderLogicInfo? GetOrderLogicInfo(string type) =>
        _orderLogics.TryGetValue(type, out MetaOrderLogicInfo? known) ? known : FindOrderLogicInfo(type);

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

    private static bool TryFind<T>(List<T> infos, string type, [NotNullWhen(true)] out T? found) where T : PurchasableMetaObjectInfo
    {
        found = infos.Find(info => info.Type == type);
        return found != null;
    }

    private PurchasableMetaObjectInfo? FindObjectInfo(string type) => GetAllObjectInfos().FirstOrDefault(info => info.Type == type);

    private MetaObjectInternalCategory FindInternalCategory(string type) =>
        type == MainRoadInfo.Type || TryGetRoadInfo(type, out _) ? MetaObjectInternalCategory.Road
        : TryGetHouseInfo(type, out _) ? MetaObjectInternalCategory.House
        : TryGetFactoryInfo(type, out _) ? MetaObjectInternalCategory.Factory
        : TryGetMarketInfo(type, out _) ? MetaObjectInternalCategory.Market
        : TryGetDecorInfo(type, out _) ? MetaObjectInternalCategory.Decor
        : IsMetaRestorationObjectName(type) ? MetaObjectInternalCategory.RestorationObject
        : MetaObjectInternalCategory.Unknown;

    private void ClearCatalogueCaches()
    {
        _allInfos.Clear();
        _shopCategories.Clear();
        _internalCategories.Clear();
        _orderLogics.Clear();
    }

    private MetaOrderLogicInfo? FindOrderLogicInfo(string type)
    {
        MetaOrderLogicInfo? found = TryGetMarketInfo(type, out MetaMarketInfo? market) ? market.OrderLogicInfo
            : _metaConfig.FactoryInfos.Find(factory => factory.Type == type && factory.OrderLogicInfo != null)?.OrderLogicInfo;
        if (found != null) _orderLogics[type] = found;
        else Log.TraceErrorFormat(FarmLogTag.Meta, "No MetaOrderLogicInfo for object type '{0}'", type);
        return found;
    }
}

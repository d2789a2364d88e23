/*
 * Builds the runtime object that belongs to a saved record or a landmark's config. For something
 * new, PrepareRecord makes the record, the caller fills in the place, and TryCreate turns it into
 * a live object; loaded records go straight to TryCreate. Landmarks have no record and are made
 * from their config alone. Nothing is added to PlacedStates here, which is left to the caller, and
 * a null result has already been logged.
 */
namespace Tillory.Common.Meta;

/// <content>Makes live things of saved ones.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>Something new of this type. Null, and an error, for what nobody can build.</summary>
    private BaseMetaPlacedObjectState? PrepareRecord(string type)
    {
        // The record class chosen here decides which case of Create can match later.
        BaseMetaPlacedObjectState? saved = _town.GetMetaObjectInternalCategory(type) switch
        {
            MetaObjectInternalCategory.House => new MetaPlacedHouseState(),
            MetaObjectInternalCategory.Factory => new MetaPlacedFactoryState(),
            MetaObjectInternalCategory.Market => new MetaPlacedMarketState(),
            MetaObjectInternalCategory.Decor => new MetaPlacedDecorState(),
            _ => null,
        };
        if (saved == null)
        {
            LogUnknown(type);
            return null;
        }
        // A fresh id, which the caller may replace: old buildings from the configs take their
        // config name instead. Coords are still unset.
        saved.Id = MetaController.GetNewId();
        saved.Type = type;
        return saved;
    }

    /// <summary>Null, and an error, for what the configs or the templates do not know.</summary>
    private BaseRuntimeMetaPlacedObjectState? TryCreate(BaseMetaPlacedObjectState saved)
    {
        // The template is checked first, so no runtime object is constructed for a type without
        // one.
        BaseRuntimeMetaPlacedObjectState? state = Footprints.ContainsKey(saved.Type) ? Create(saved) : null;
        if (state == null) LogUnknown(saved.Type);
        return state;
    }

    /// <inheritdoc cref="TryCreate(BaseMetaPlacedObjectState)"/>
    private RuntimeMetaPlacedRestorationObjectState? TryCreateLandmark(MetaRestorationObjectInfo info)
    {
        if (Footprints.ContainsKey(info.Name)) return new RuntimeMetaPlacedRestorationObjectState(info, this);
        LogUnknown(info.Name);
        return null;
    }

    /// <summary>
    /// Record class and config must agree: a house record whose type has no house config fails its
    /// 'when', matches no other case and ends as null.
    /// </summary>
    private BaseRuntimeMetaPlacedObjectState? Create(BaseMetaPlacedObjectState saved) => saved switch
    {
        MetaPlacedHouseState house when _town.TryGetHouseInfo(saved.Type, out MetaHouseInfo? info) =>
            new RuntimeMetaPlacedHouseState(house, info, this, _town, _time),
        MetaPlacedFactoryState factory when _town.TryGetFactoryInfo(saved.Type, out MetaFactoryInfo? info) =>
            new RuntimeMetaPlacedFactoryState(factory, info, this, _balance, _town, _time),
        MetaPlacedMarketState market when _town.TryGetMarketInfo(saved.Type, out MetaMarketInfo? info) =>
            new RuntimeMetaPlacedMarketState(market, info, this, _balance, _town, _time),
        MetaPlacedDecorState decor when _town.TryGetDecorInfo(saved.Type, out MetaDecorInfo? info) =>
            new RuntimeMetaPlacedDecorState(decor, info, this, _time),
        _ => null,
    };

    private static void LogUnknown(string type) =>
        Log.TraceErrorFormat(FarmLogTag.Meta, "'{0}' can't stand in the town: there is no config of its kind or no template for it", type);
}

namespace Tillory.Common.Meta;

/// <summary>A house, a workshop or a market. An old one does nothing until it is repaired.</summary>
public abstract class BaseRuntimeMetaProductionState(
    BaseMetaPlacedObjectState saved, PurchasableMetaObjectInfo info, RuntimeMetaGridState grid, MetaController town, TimeController time)
    : BaseRuntimeMetaPlacedObjectState(saved, info.BuildingTime, grid.GetFootprint(saved.Type), time), IMetaProduction, IMetaTickable
{
    private readonly RuntimeMetaProductionRestorationLogic? _restoration =
        town.IsMetaRestorationObjectName(saved.Id) ? new RuntimeMetaProductionRestorationLogic(saved.Id, town) : null;

    protected RuntimeMetaGridState Grid { get; } = grid;
    protected MetaController Town { get; } = town;
    protected TimeController Clock { get; } = time;

    /// <summary>It was a ruin once, or still is.</summary>
    public bool IsRestorationObject => _restoration != null;

    public bool IsRestorationComplete => _restoration?.IsRestorationComplete ?? true;

    /// <summary>It can work as soon as a road leads there.</summary>
    public bool IsReady => IsBuildingComplete && IsRestorationComplete;

    /// <summary>Comes only while it is <see cref="IsReady"/> and joined to the main road.</summary>
    public abstract void Tick(float tickTime);

    public abstract void TryResetProduction();

    public override void StopListening() => _restoration?.Deinit();
}

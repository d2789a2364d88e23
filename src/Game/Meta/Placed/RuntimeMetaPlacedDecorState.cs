/*
 * Takes its building time from the config and its footprint from the grid, and saves only what
 * EnrichBaseState writes for all placed objects.
 */
namespace Tillory.Common.Meta;

/// <summary>Trees, flowers, benches: what only looks nice.</summary>
public sealed class RuntimeMetaPlacedDecorState(MetaPlacedDecorState saved, MetaDecorInfo info, RuntimeMetaGridState grid, TimeController time)
    : BaseRuntimeMetaPlacedObjectState(saved, info.BuildingTime, grid.GetFootprint(saved.Type), time)
{
    public override MetaPlacedDecorState GetMetaPlacedObjectState() => EnrichBaseState(new MetaPlacedDecorState());
}

namespace Tillory.Common.Meta;

/// <summary>A landmark of the town, like the main house. The config says where it stands; the player repairs it step by step.</summary>
public sealed class RuntimeMetaPlacedRestorationObjectState : BaseRuntimeMetaPlacedObjectState
{
    public RuntimeMetaPlacedRestorationObjectState(MetaRestorationObjectInfo info, RuntimeMetaGridState grid)
        : base(info.Name, info.Name, info.Coords.Value, grid.GetFootprint(info.Name)) => IsFlipped = info.IsFlipped;

    public override BaseMetaPlacedObjectState? GetMetaPlacedObjectState() => null;
}

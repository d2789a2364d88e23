using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <content>Ways to have a new building sooner. All take its id.</content>
public sealed partial class MetaController
{
    public int GetBuildingSkipPrice(TimeDelta timeLeft) => _metaConfig.BuildingSkipInfo.GetPrice(timeLeft);

    public bool CanAdSkipBuilding(string id) =>
        TryGetPlacedObject(id, out BaseRuntimeMetaPlacedObjectState? placed) && !placed.IsBuildingComplete && placed.BuildingAdSkipCount < BuildingAdSkipMax;

    /// <summary>The player has watched a clip for it.</summary>
    public void TryAdSkipBuilding(string id)
    {
        if (!TryGetPlacedObject(id, out BaseRuntimeMetaPlacedObjectState? placed) || placed.IsBuildingComplete) return;
        if (placed.BuildingTimeLeft > BuildingAdSkipTime.Sec)
        {
            placed.SkipBuildingTime(BuildingAdSkipTime);
            placed.IncrementBuildingAdSkipCount();
        }
        else if (!placed.TryFinishBuilding())
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Unexpected scenario: can't ad skip finish object building '{0}'", id);
        }
        RuntimeMetaGridState!.BeforeEdit?.SkipWork(placed);
        Owner.Save();
    }

    /// <summary>False when it is finished already. Whoever calls takes the price.</summary>
    public bool TrySoftSkipBuilding(string id)
    {
        if (!TryGetPlacedObject(id, out BaseRuntimeMetaPlacedObjectState? placed) || !placed.TryFinishBuilding()) return false;
        RuntimeMetaGridState!.BeforeEdit?.SkipWork(placed);
        EventManager.Fire(new MetaBuildingSoftSkipped());
        return true;
    }

    private bool TryGetPlacedObject(string id, [NotNullWhen(true)] out BaseRuntimeMetaPlacedObjectState? placed)
    {
        BaseRuntimeMetaPlacedEntityState? found = RuntimeMetaGridState?.PlacedStates.GetValueOrDefault(id);
        placed = found as BaseRuntimeMetaPlacedObjectState;
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Meta, "No runtime meta placed state for id '{0}'", id);
        else if (placed == null) Log.TraceErrorFormat(FarmLogTag.Meta, "Runtime meta placed state for id '{0}' is supposed to be an object state", id);
        return placed != null;
    }
}

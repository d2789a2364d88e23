namespace Tillory.Core.Controller.State;

/// <summary>All that is saved of the town.</summary>
public sealed class MetaControllerState : XmlNodeSerializable<MetaControllerState>
{
    /// <summary>All coins that were ever collected from markets and cafés.</summary>
    [Saved("total_order_soft")] public int TotalOrderSoftReceived { get; set; }

    [Saved] public MetaGridState GridState { get; set; } = new();
    [Saved("farm_level")] public MetaFarmLevelState LevelState { get; private set; } = new();

    /// <summary>What lies in storage. An entry stays when the last piece is taken.</summary>
    [Saved("object", In = "stored_objects")] public List<MetaStoredObjectState> StoredObjectStates { get; private set; } = [];

    [Saved("name", In = "unlocked_regions")] public Dictionary<string, MetaRegionState> UnlockedRegionStates { get; private set; } = [];
    [Saved("name", In = "restoration_objects")] public Dictionary<string, MetaRestorationObjectState> RestorationObjectStates { get; private set; } = [];

    /// <summary>By type: the player has seen in the shop that this can be built now.</summary>
    [Saved("type", In = "unlock_shown")] public Dictionary<string, bool> ObjectsUnlockShownDictionary { get; private set; } = [];

    public MetaStoredObjectState? GetStoredObjectState(string type) => StoredObjectStates.Find(state => state.Type == type);

    public MetaStoredObjectState GetOrCreateStoredObjectState(string type)
    {
        if (GetStoredObjectState(type) is { } known) return known;
        var state = new MetaStoredObjectState { Type = type };
        StoredObjectStates.Add(state);
        return state;
    }

    public void CreateUnlockedRegionState(string regionId)
    {
        if (!UnlockedRegionStates.TryAdd(regionId, new MetaRegionState { RegionId = regionId }))
            Log.TraceErrorFormat(FarmLogTag.Meta, "Unlocked region state for id '{0}' already exists", regionId);
    }
}

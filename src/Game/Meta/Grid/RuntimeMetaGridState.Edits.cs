namespace Tillory.Common.Meta;

/// <content>The player builds, moves and removes. Until an edit is over, saves hold the town as it was before.</content>
public sealed partial class RuntimeMetaGridState
{
    private MetaGridState? _stableGridState;

    /// <summary>The player is editing the town.</summary>
    public bool IsUnstable => _stableGridState != null;

    /// <summary>What the player is editing it with.</summary>
    public object? CurStateModifier { get; private set; }

    public void StartStateModifying(object modifier)
    {
        CurStateModifier = modifier;
        BackupState();
    }

    /// <summary>The edit is over, and the town is saved with all that has changed.</summary>
    public void FinishStateModifying()
    {
        CurStateModifier = null;
        _stableGridState = null;
        town.Owner.Save();
    }

    /// <summary>Coins that were collected while the town is edited are not in the saved town either, or a player who quits had them twice.</summary>
    public void OnCoinsCollected(string id) => throw new NotImplementedException(id);

    /// <summary>Something new in the player's hand. It is in the town, but not put down yet.</summary>
    public BaseRuntimeMetaPlacedObjectState? CreateNewPlacedObjectState(string type, GridCoords cell) => throw new NotImplementedException(type);

    /// <summary>The player takes something into the hand.</summary>
    public void OnPlacedObjectSelected(BaseRuntimeMetaPlacedObjectState state) => throw new NotImplementedException($"{state}");

    /// <summary>The player puts down what was in the hand.</summary>
    public void OnPlacedObjectPlaced(BaseRuntimeMetaPlacedObjectState state) => throw new NotImplementedException($"{state}");

    /// <summary>A road over these cells. Other roads there become of this type.</summary>
    public void CreateOrUpdatePlacedRoadStates(string type, IReadOnlyList<GridCoords> cells) => throw new NotImplementedException(type);

    public void RemovePlaced(BaseRuntimeMetaPlacedEntityState state) => throw new NotImplementedException($"{state}");

    public void RemovePlacedRoads(IReadOnlyList<string> ids) => throw new NotImplementedException($"{ids}");

    private void BackupState() => _stableGridState ??= GetState();
}

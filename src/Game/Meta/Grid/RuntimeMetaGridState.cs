namespace Tillory.Common.Meta;

/// <summary>
/// The live town: all that stands in it and everybody who walks through it. Everything goes through them in the order in which they came, and
/// the first one found counts.
/// </summary>
/// <param name="footprints">By type, and by name for landmarks.</param>
public sealed partial class RuntimeMetaGridState(
    IReadOnlyDictionary<string, MetaFootprint> footprints, DefsController defs, BalanceController balance, MetaController town, TimeController time)
{
    private readonly RuntimeMetaProductionController _productionController = null!;

    public EventBus<RuntimeMetaActiveCharacterState> OnActiveCharacterStateAdded { get; } = new();
    public EventBus<RuntimeMetaActiveCharacterState> OnActiveCharacterStateRemoved { get; } = new();

    /// <summary>Something has left the town, perhaps many things at once.</summary>
    public EventBus OnPlacedStatesRemoved { get; } = new();

    /// <summary>By id. Only the town itself adds and removes.</summary>
    public OrderedDictionary<string, BaseRuntimeMetaPlacedEntityState> PlacedStates { get; } = [];

    /// <inheritdoc cref="PlacedStates"/>
    public OrderedDictionary<string, RuntimeMetaActiveCharacterState> ActiveCharacterStates { get; } = [];

    /// <summary>Where all queues end.</summary>
    public GridCoords MainRoadOriginPoint => town.MainRoadInfo.Coords[0].Value;

    /// <summary>False for what cannot stand in the town.</summary>
    public bool HasFootprint(string type) => town.IsObjectRoad(type) || footprints.ContainsKey(type);

    /// <param name="type">Of something that <see cref="HasFootprint"/>.</param>
    public MetaFootprint GetFootprint(string type) => town.IsObjectRoad(type) ? MetaFootprint.Road : footprints[type];

    /// <summary>Lets somebody set out. Their owner hears of it first.</summary>
    public void AddActiveCharacter(RuntimeMetaActiveCharacterState character) => throw new NotImplementedException();

    /// <summary>Somebody has left the town.</summary>
    public void RemoveActiveCharacter(RuntimeMetaActiveCharacterState character) => throw new NotImplementedException();

    /// <summary>The town as it is saved: while the player edits it, as it was before.</summary>
    public MetaGridState GetState() => throw new NotImplementedException($"{defs}{balance}{time}");

    public void Reset() => _productionController.Reset();

    public void Pause() => _productionController.Pause();

    public void Unpause() => _productionController.Unpause();
}

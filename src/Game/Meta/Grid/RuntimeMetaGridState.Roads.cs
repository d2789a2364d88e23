using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common.Meta;

/// <content>What the roads join. A thing is connected when its own road leads to the main road; nobody can pass through a building.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>The houses that are connected.</summary>
    public OrderedSet<RuntimeMetaPlacedHouseState> CachedHouseStates { get; } = [];

    /// <summary>The markets and workshops that are connected.</summary>
    public OrderedSet<IMetaResourceProvider> CachedResourceProviders { get; } = [];

    /// <inheritdoc cref="CachedResourceProviders"/>
    public OrderedSet<IMetaResourceReceiver> CachedResourceReceivers { get; } = [];

    public bool TryGetPlacedRoadState(GridCoords cell, [NotNullWhen(true)] out RuntimeMetaPlacedRoadState? road) => throw new NotImplementedException($"{cell}");

    /// <summary>As <see cref="TryGetPlacedRoadState"/>, for a cell that has to have a road.</summary>
    public RuntimeMetaPlacedRoadState? GetPlacedRoadState(GridCoords cell) => throw new NotImplementedException($"{cell}");

    /// <summary>There is a road on this cell, and it leads to the main road.</summary>
    public bool IsConnectedRoad(GridCoords cell) => TryGetPlacedRoadState(cell, out RuntimeMetaPlacedRoadState? road) && road.IsConnectedToMainRoad;
}

namespace Tillory.Common.Meta;

/// <summary>Something that stands in the town: a building, decoration, or a cell of road.</summary>
/// <param name="id">No two things have the same.</param>
/// <param name="type">What kind of thing it is, as the configs call it.</param>
public abstract class BaseRuntimeMetaPlacedEntityState(string id, string type, GridCoords coords, MetaFootprint footprint)
{
    private bool _isConnectedToGrid = true;
    private bool? _isConnectedToMainRoad;

    public string Id { get; } = id;
    public string Type { get; set; } = type;

    /// <summary>Its own cell; all others are counted from it.</summary>
    public GridCoords Coords { get; set; } = coords;

    public MetaFootprint Footprint { get; } = footprint;

    /// <summary>The cells from which a road leads in, counted from its own.</summary>
    public virtual IReadOnlyList<GridCoords> Entrances => Footprint.GetEntrances(isFlipped: false);

    public bool IsRoad => this is RuntimeMetaPlacedRoadState;

    public EventBus<bool> OnIsConnectedToGridChanged { get; } = new();

    /// <summary>False while the player holds it in the hand.</summary>
    public virtual bool IsConnectedToGrid
    {
        get => _isConnectedToGrid;
        set
        {
            if (value == _isConnectedToGrid) return;
            _isConnectedToGrid = value;
            OnIsConnectedToGridChanged.Fire(value);
        }
    }

    public EventBus<bool> OnIsConnectedToMainRoadChanged { get; } = new();

    /// <summary>A road leads from here to the main road. The first time it is set, everybody hears of it.</summary>
    public virtual bool IsConnectedToMainRoad
    {
        get => _isConnectedToMainRoad == true;
        set
        {
            if (value == _isConnectedToMainRoad) return;
            _isConnectedToMainRoad = value;
            OnIsConnectedToMainRoadChanged.Fire(value);
        }
    }

    /// <summary>Whether it stands on this cell of the town.</summary>
    public virtual bool Covers(GridCoords cell) => cell == Coords;

    /// <summary>Everything stands in its place, and everybody is back on the road.</summary>
    public virtual void PostLoad() { }

    /// <summary>It has left the town for ever.</summary>
    public virtual void OnDestroy() { }

    /// <summary>Ends all that it hears from outside the live town. Comes after <see cref="OnDestroy"/>, and when the whole town is put away.</summary>
    public virtual void StopListening() { }
}

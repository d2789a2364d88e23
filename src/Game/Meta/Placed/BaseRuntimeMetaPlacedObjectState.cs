namespace Tillory.Common.Meta;

/// <summary>Something that stands in the town and is no road. What is new takes its time to be built.</summary>
public abstract class BaseRuntimeMetaPlacedObjectState : BaseRuntimeMetaPlacedEntityState
{
    private readonly TimeController? _time;

    /// <param name="buildingTime">Counts for what nobody has begun to build, and is the longest that anything takes.</param>
    protected BaseRuntimeMetaPlacedObjectState(BaseMetaPlacedObjectState saved, TimeDelta buildingTime, MetaFootprint footprint, TimeController time)
        : base(saved.Id, saved.Type, saved.Coords, footprint)
    {
        _time = time;
        IsFlipped = saved.IsFlipped;
        BuildingAdSkipCount = saved.BuildingAdSkipCount;
        if (saved.IsBuildingComplete) return;
        DateTime latest = buildingTime.IsZero ? DateTime.MinValue : time.InterpolatedTime + buildingTime.Span;
        bool isNew = saved.BuildingFinishTime == DateTime.MinValue;
        // Whoever has set the clock back does not wait longer than for a new building.
        BuildingFinishTime = isNew || saved.BuildingFinishTime > latest ? latest : saved.BuildingFinishTime;
    }

    /// <summary>For what nobody builds.</summary>
    protected BaseRuntimeMetaPlacedObjectState(string id, string type, GridCoords coords, MetaFootprint footprint) : base(id, type, coords, footprint) { }

    /// <summary>Mirrored: what went along x goes along y.</summary>
    public bool IsFlipped { get; set; }

    /// <summary>The cells it covers, counted from its own.</summary>
    public GridArea Area => Footprint.GetArea(IsFlipped);

    public override IReadOnlyList<GridCoords> Entrances => Footprint.GetEntrances(IsFlipped);

    /// <summary><see cref="DateTime.MinValue"/> when nobody is building.</summary>
    public DateTime BuildingFinishTime { get; private set; }

    public int BuildingAdSkipCount { get; private set; }

    public bool IsBuildingComplete => _time == null || BuildingFinishTime <= _time.InterpolatedTime;

    /// <summary>Seconds.</summary>
    public float BuildingTimeLeft => IsBuildingComplete ? 0 : (float)(BuildingFinishTime - _time!.InterpolatedTime).TotalSeconds;

    public override bool Covers(GridCoords cell) => Area.Contains(cell - Coords);

    /// <summary>False when it is finished already.</summary>
    public bool TryFinishBuilding()
    {
        if (IsBuildingComplete) return false;
        BuildingFinishTime = DateTime.MinValue;
        EventManager.Fire(new MetaObjectBuildingCompleted(Type));
        return true;
    }

    public void SkipBuildingTime(TimeDelta skip)
    {
        if (IsBuildingComplete) return;
        if (BuildingFinishTime - skip.Span <= _time!.InterpolatedTime) TryFinishBuilding();
        else BuildingFinishTime -= skip.Span;
    }

    public void IncrementBuildingAdSkipCount() => BuildingAdSkipCount++;

    /// <summary>Null for what the configs put there anew each time.</summary>
    public abstract BaseMetaPlacedObjectState? GetMetaPlacedObjectState();

    /// <summary>Writes into a record how far the builders are.</summary>
    public void WriteBuilding(BaseMetaPlacedObjectState state)
    {
        bool isComplete = IsBuildingComplete;
        state.BuildingFinishTime = isComplete ? DateTime.MinValue : BuildingFinishTime;
        state.IsBuildingComplete = isComplete;
        state.BuildingAdSkipCount = BuildingAdSkipCount;
    }

    /// <summary>Writes into a record what all things have in common.</summary>
    protected T EnrichBaseState<T>(T state) where T : BaseMetaPlacedObjectState
    {
        state.Id = Id;
        state.Type = Type;
        state.IsFlipped = IsFlipped;
        state.Coords = Coords;
        WriteBuilding(state);
        return state;
    }
}

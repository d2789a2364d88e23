namespace Tillory.Common.Meta;

/// <summary>Something that stands in the town and is no road. What is new takes its time to be built.</summary>
public abstract class BaseRuntimeMetaPlacedObjectState : BaseRuntimeMetaPlacedEntityState
{
    private readonly TimeController? _time;
    private readonly TimeDelta _buildingTime;

    /// <param name="buildingTime">Counts for what nobody has begun to build, and is the longest that anything takes.</param>
    protected BaseRuntimeMetaPlacedObjectState(BaseMetaPlacedObjectState saved, TimeDelta buildingTime, MetaFootprint footprint, TimeController time)
        : base(saved.Id, saved.Type, saved.Coords, footprint)
    {
        _time = time;
        _buildingTime = buildingTime;
        IsFlipped = saved.IsFlipped;
        BuildingAdSkipCount = saved.BuildingAdSkipCount;
        if (saved.IsBuildingComplete) return;
        bool isNew = saved.BuildingFinishTime == DateTime.MinValue;
        if (isNew) time.NoteBegin(Id);
        BuildingFinishTime = isNew ? LatestFinishTime : saved.BuildingFinishTime;
        if (time.IsAvailable) MoveBuilding(TimeSpan.Zero);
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

    private DateTime LatestFinishTime => _buildingTime.IsZero ? DateTime.MinValue : _time!.InterpolatedTime + _buildingTime.Span;

    public bool IsBuildingComplete => _time == null || BuildingFinishTime <= _time.InterpolatedTime;

    /// <summary>Seconds.</summary>
    public float BuildingTimeLeft => IsBuildingComplete ? 0 : (float)(BuildingFinishTime - _time!.InterpolatedTime).TotalSeconds;

    public override bool Covers(GridCoords cell) => Area.Contains(cell - Coords);

    /// <summary>The building has begun later than the game thought.</summary>
    public void MoveBuilding(TimeSpan delay)
    {
        if (BuildingFinishTime > DateTime.MinValue) BuildingFinishTime += delay;
        // Whoever has set the clock back does not wait longer than for a new building.
        if (BuildingFinishTime > LatestFinishTime) BuildingFinishTime = LatestFinishTime;
    }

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

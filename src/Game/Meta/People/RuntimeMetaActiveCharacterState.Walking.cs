using System.Numerics;

namespace Tillory.Common.Meta;

/// <content>They walk from cell to cell, and never leave the road.</content>
public sealed partial class RuntimeMetaActiveCharacterState
{
    /// <summary>The cell they reached last.</summary>
    public GridCoords CurCoords { get; private set; }

    /// <summary>Where they are, in cells and between them.</summary>
    public Vector2 CurPos { get; private set; }

    /// <summary>The cells they walk over. Null when they go nowhere.</summary>
    public IReadOnlyList<GridCoords>? Path { get; private set; }

    public int NextStopIndex { get; private set; }

    public bool IsMoving => (IsTransferring || IsReturning || IsWaitingInQueue) && NextStopIndex < Path?.Count;

    /// <summary>The cell they look to. Empty when there is none.</summary>
    public GridCoords NextCoords
    {
        get
        {
            if (IsMoving) return Path![NextStopIndex];
            if (IsWaitingInQueue && _grid.PlacedStates.GetValueOrDefault(DestinationId) is { } shop) return LookAt(shop.Coords);
            if (IsWaitingForOrder && _grid.PlacedStates.GetValueOrDefault(OwnerId) is BaseRuntimeMetaPlacedObjectState home) return LookAwayFrom(home);
            return GridCoords.Empty;
        }
    }

    private void Walk(float distance)
    {
        while (true)
        {
            if (!IsMoving) FinishPath();
            if (!IsMoving) return;
            Vector2 stop = Path![NextStopIndex].ToVector2();
            float left = Vector2.Distance(CurPos, stop);
            if (left > distance)
            {
                CurPos += (stop - CurPos) * (distance / left);
                return;
            }
            distance -= left;
            CurPos = stop;
            CurCoords = Path[NextStopIndex++];
        }
    }

    private void FinishPath()
    {
        if (IsReturning) Disappear(TransferResourceType, TransferResourceAmount);
        else if (IsTransferring && IsDelivering) Deliver();
        else if (IsTransferring) Arrive();
    }

    /// <summary>Begins a way that leads over the cell where they are. Whoever is between two cells and has to turn goes back to the first one.</summary>
    private void Follow(IReadOnlyList<GridCoords> way)
    {
        if (CurCoords.IsEmpty)
        {
            CurCoords = way[0];
            CurPos = CurCoords.ToVector2();
        }
        GridCoords heading = IsMoving ? Path![NextStopIndex] : CurCoords;
        int here = 0;
        while (way[here] != CurCoords) here++;
        Path = way;
        NextStopIndex = here + 1 < way.Count && way[here + 1] == heading ? here + 1 : here;
    }

    /// <summary>Many take the same way from one building to another. Only whoever is not on it has one of their own. Null when there is none.</summary>
    private IReadOnlyList<GridCoords>? FindWay(string fromId, string toId)
    {
        if (fromId.Length > 0 && _grid.GetPath(fromId, toId) is { } way && (CurCoords.IsEmpty || way.Contains(CurCoords))) return way;
        return _grid.IsConnectedRoad(CurCoords) ? _grid.GetPath(CurCoords, toId) : null;
    }

    private bool IsWayOpen()
    {
        for (int i = NextStopIndex; i < Path?.Count; i++)
            if (!_grid.IsConnectedRoad(Path[i])) return false;
        return true;
    }

    private GridCoords LookAt(GridCoords cell)
    {
        GridCoords way = cell - CurCoords;
        return way.X == 0 || way.Y == 0 ? cell : Math.Abs(way.X) > Math.Abs(way.Y) ? new GridCoords(cell.X, CurCoords.Y) : new GridCoords(CurCoords.X, cell.Y);
    }

    private GridCoords LookAwayFrom(BaseRuntimeMetaPlacedObjectState home)
    {
        foreach (GridCoords shift in GridCoordsUtils.OrthogonalShifts)
            if (home.Covers(CurCoords - shift)) return CurCoords + shift;
        return GridCoords.Empty;
    }
}

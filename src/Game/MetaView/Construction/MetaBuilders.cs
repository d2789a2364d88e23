namespace Tillory.Common.Meta;

/// <summary>Those who work on one building site: one on each side where there is room.</summary>
internal sealed class MetaBuilders(BaseRuntimeMetaPlacedObjectState site, Template template, MetaCommonComponents town)
{
    private readonly List<MetaBuilderAnimation> _builders = [];
    private readonly List<GridCoords> _free = [];
    private GridBoundingBox _area;

    /// <summary>Whoever stands in the way of something new goes, and free sides get somebody. When the site has moved, everybody has.</summary>
    public void Place()
    {
        GridBoundingBox area = site.Area.BoundingBox + site.Coords;
        if (area != _area) GoHome();
        _area = area;
        for (int i = _builders.Count - 1; i >= 0; i--)
            if (!IsFree(_builders[i].CurCoords, except: _builders[i])) Dismiss(i);
        GridCoords near = area.Bottom, far = area.Top;
        PlaceOn(MetaBuilderAnimation.Direction.TopLeft, new GridCoords(near.X, near.Y - 1), new GridCoords(far.X, near.Y - 1));
        PlaceOn(MetaBuilderAnimation.Direction.TopRight, new GridCoords(near.X - 1, near.Y), new GridCoords(near.X - 1, far.Y));
        PlaceOn(MetaBuilderAnimation.Direction.BottomLeft, new GridCoords(far.X + 1, near.Y), new GridCoords(far.X + 1, far.Y));
        PlaceOn(MetaBuilderAnimation.Direction.BottomRight, new GridCoords(near.X, far.Y + 1), new GridCoords(far.X, far.Y + 1));
    }

    public void Show(bool isShown)
    {
        foreach (MetaBuilderAnimation builder in _builders) builder.Node.Active = isShown;
    }

    public void GoHome()
    {
        while (_builders.Count > 0) Dismiss(_builders.Count - 1);
    }

    /// <summary>Somewhere on the cells from one to another, both included.</summary>
    private void PlaceOn(MetaBuilderAnimation.Direction direction, GridCoords from, GridCoords to)
    {
        if (_builders.Exists(builder => builder.CurDirection == direction)) return;
        _free.Clear();
        for (int x = from.X; x <= to.X; x++)
            for (int y = from.Y; y <= to.Y; y++)
                if (IsFree(new GridCoords(x, y), except: null)) _free.Add(new GridCoords(x, y));
        if (_free.Count == 0) return;
        var builder = template.Create(town.ObjectsParent).Get<MetaBuilderAnimation>()!;
        builder.Init(_free[Chance.Looks.Next(_free.Count)], direction);
        _builders.Add(builder);
    }

    /// <summary>Builders of two sites never share a cell.</summary>
    private bool IsFree(GridCoords cell, MetaBuilderAnimation? except)
    {
        if (town.Grid.CheckCellBuildingsOverlap(cell)) return false;
        foreach (IIsoObject item in IsoObjectsContainer.IsoObjects)
            if (item is MetaBuilderAnimation builder && builder != except && builder.CurCoords == cell) return false;
        return true;
    }

    private void Dismiss(int index)
    {
        _builders[index].Node.Destroy();
        _builders.RemoveAt(index);
    }
}

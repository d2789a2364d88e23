using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Land that is closed: trees stand on it, and if it will ever open, a sign tells what that takes.</summary>
public sealed class MetaRegionView : GameComponent, IIsoObject, ITownTapped
{
    /// <summary>Trees stand in clusters of so many cells each way.</summary>
    public const int TreesSize = 5;

    /// <summary>From the back to the front.</summary>
    private readonly List<SpriteView> _trees = [];

    private MetaCommonComponents _town = null!;
    private TileMap _floor = null!;

    public required Node TreesParent { get; init; }

    /// <summary>The sign. Its object is gone where land never opens.</summary>
    public required CanvasGroup Lock { get; init; }

    /// <summary>The sign itself: it rises above land that is open, where other things would hear of the tap.</summary>
    public required Button LockButton { get; init; }

    public required Label LockText { get; init; }
    public required PolygonCollider Collider { get; init; }

    public float TreesAnimationInterval { get; init; } = .1f;
    public float TreesFlyHeight { get; init; } = 100;
    public float TreesAnimationDuration { get; init; } = .2f;
    public float LocksDisappearDuration { get; init; } = .2f;
    public float TilesDisappearDuration { get; init; } = .1f;

    public string RegionId { get; private set; } = "";
    public bool IsStatic => true;
    public int Height => 3;
    public int GraphicsSortingOrderReserve => _trees.Count + 1;
    public GridBoundingBox Area { get; private set; }

    public void Init(MetaRegionInfo region, GridBoundingBox area, MetaCommonComponents town, TileMap floor, Sprite lockedTile, IReadOnlyList<Template> trees)
    {
        RegionId = region.RegionId;
        Area = area;
        _town = town;
        _floor = floor;
        foreach (GridCoords cell in GetCells()) floor.Set(cell.X, cell.Y, lockedTile);
        GridCoords near = area.Bottom, far = area.Top + new GridCoords(1, 1);
        Node.Position = new Vector3(IsoGrid.GridToCart((near.ToVector2() + far.ToVector2()) / 2), Node.Position.Z);
        PlantTrees(trees);
        Lock.Node.Active = Collider.Enabled = region.IsUnlockable;
        Listen(town.MetaController.OnProgressBuildingsCountChanged, _ => ShowProgress(region));
        ShowProgress(region);
        Listen(LockButton, OnTapped);
        Listen(town.BuildManager.OnCurModeChanged, mode => Lock.TakesTaps = mode == MetaBuildManager.Mode.Idle);
        Collider.Outline = new Outline([.. new[] { near, new(near.X, far.Y), far, new(far.X, near.Y) }.Select(ToLocal)]);
        IsoObjectsContainer.Register(this);
    }

    public void OnTapped()
    {
        // Land that has just opened waits for its turn behind the trees.
        if (!_town.MetaController.IsRegionUnlocked(RegionId)) _town.Windows.TryShowMetaRegionUnlockWindow(RegionId);
    }

    /// <summary>The trees leave one after the other, and the land lies open.</summary>
    public async Task PlayUnlockAnimationAndDestroy()
    {
        Motion line = Motion.Sequence(this).Then(Lock.FadeTo(0, LocksDisappearDuration));
        line = line.At(0, Motion.To(this, static () => 1, TintFloor, 0, TilesDisappearDuration)).At(TilesDisappearDuration, ClearFloor);
        for (int i = 0; i < _trees.Count; i++)
        {
            Node tree = _trees[i].Node;
            var up = new Vector2(tree.LocalPosition.X, tree.LocalPosition.Y + TreesFlyHeight);
            line = line.At(i * TreesAnimationInterval, tree.MoveLocallyTo(up, TreesAnimationDuration).Eased(Ease.InQuad))
                .With(_trees[i].FadeTo(0, TreesAnimationDuration).Eased(Ease.InQuad));
        }
        await line.OnDone(Node.Destroy).WhenOver();
    }

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => TreesParent.SortTransform(positionSortingOrder);

    protected override void OnDestroyed() => IsoObjectsContainer.Unregister(this);

    /// <summary>Clusters that don't fit once more stand over their neighbours.</summary>
    private static IEnumerable<int> GetTreePlaces(int from, int to)
    {
        for (int place = from; place + TreesSize - 1 <= to; place += TreesSize) yield return place;
        if ((to - from + 1) % TreesSize != 0) yield return to - TreesSize + 1;
    }

    private IEnumerable<GridCoords> GetCells()
    {
        for (int x = Area.Bottom.X; x <= Area.Top.X; x++)
            for (int y = Area.Bottom.Y; y <= Area.Top.Y; y++)
                yield return new GridCoords(x, y);
    }

    private void PlantTrees(IReadOnlyList<Template> trees)
    {
        IEnumerable<GridCoords> places =
            from x in GetTreePlaces(Area.Bottom.X, Area.Top.X)
            from y in GetTreePlaces(Area.Bottom.Y, Area.Top.Y)
            orderby x + y descending
            select new GridCoords(x, y);
        foreach (GridCoords place in places)
        {
            SpriteView cluster = trees[Chance.Looks.Next(trees.Count)].Create<SpriteView>(TreesParent)!;
            cluster.Node.LocalPosition = new Vector3(ToLocal(place), -_trees.Count);
            _trees.Add(cluster);
        }
    }

    /// <summary>How many buildings there are, and how many it takes.</summary>
    private void ShowProgress(MetaRegionInfo region) => LockText.Text = $"{_town.MetaController.ProgressBuildingsCount}/{region.UnlockBuildings}";

    private Vector2 ToLocal(GridCoords cell) => IsoGrid.GridToCart(cell) - new Vector2(Node.Position.X, Node.Position.Y);

    private void TintFloor(float alpha)
    {
        foreach (GridCoords cell in GetCells()) _floor.Tint(cell.X, cell.Y, Color.White.WithAlpha(alpha));
    }

    private void ClearFloor()
    {
        foreach (GridCoords cell in GetCells()) _floor.Remove(cell.X, cell.Y);
    }
}

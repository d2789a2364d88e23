/*
 * Shows or hides a board on one cell of the town and opens a window when it is tapped.
 * InitInternal keeps the town and sets the first look; from then on Update refreshes it at each
 * tick of the shared timer. While enabled it is registered as a standing object, so IsoSorter
 * gives it a depth.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A board in the town that offers a reward for a clip, as long as there is one to be had today and nothing stands in its place.</summary>
public sealed class MetaAdBillboard : BaseTownComponent, IIsoObject, IUpdate, ITownTapped
{
    private MetaCommonComponents? _town;

    public required SpriteView SpriteRenderer { get; init; }
    public required Sprite CanWatchMetaAdSprite { get; init; }
    public required Sprite CantWatchMetaAdSprite { get; init; }

    public bool IsStatic => true;
    public int Height => 1;
    public int GraphicsSortingOrderReserve => 5;
    public GridBoundingBox Area => new(Cell, Cell);

    /// <summary>
    /// Read from the node each time. Code that moves the board must call
    /// IsoObjectsContainer.OnStaticIsoObjectCoordsChanged, or the sorter keeps the old cell until
    /// something else makes it rebuild.
    /// </summary>
    private GridCoords Cell => IsoGrid.CartToNearestGrid(new Vector2(Node.Position.X, Node.Position.Y));

    public void Update()
    {
        if (_town != null && TimerUpdater.Instance.ShouldTick) Show(_town);
    }

    public void OnTapped()
    {
        if (_town!.State.AdvertisementController.CanShowMetaAd) _town.Windows.TryShowMainMenuAdWindow();
        else _town.Windows.TryShowConnectionErrorWindow();
    }

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Show(town);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        IsoObjectsContainer.Register(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsoObjectsContainer.Unregister(this);
    }

    private void Show(MetaCommonComponents town)
    {
        AdvertisementController ads = town.State.AdvertisementController;
        // Only the picture is switched off, not the node, so Update goes on and can bring the
        // board back once the cell is free.
        SpriteRenderer.Enabled = ads.IsMetaAdUnlocked && !ads.WatchedMaxMetaAdSetsToday && !town.Grid.CheckCellOverlap(Cell);
        SpriteRenderer.Sprite = ads.CanShowMetaAd ? CanWatchMetaAdSprite : CantWatchMetaAdSprite;
    }
}

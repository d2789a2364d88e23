using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>A building in the town that grows with every level that is won for it. A tap on it leads to the next one.</summary>
public sealed class MetaStrikeEventCustomView : BaseMainMenuStrikeEventCustomView, IIsoObject, ITownTapped
{
    private readonly CancellationTokenSource _life = new();

    public GridCoords GridCoords { get; init; }

    /// <summary>The cells that it covers, counted from its own.</summary>
    public GridArea LocalGridArea { get; init; } = new();

    public int GridHeight { get; init; } = 1;
    public int SortingOrderReserve { get; init; } = 5;

    /// <summary>Seconds.</summary>
    public float AdvanceAnimationCameraMoveDuration { get; init; } = 1;

    /// <inheritdoc cref="AdvanceAnimationCameraMoveDuration"/>
    public float AdvanceAnimationDuration { get; init; } = 5;

    public required Node AdvanceAnimationCameraPosition { get; init; }

    /// <summary>Where the dust rises.</summary>
    public required Node AdvanceAnimationPosition { get; init; }

    public required SpriteView SpriteRenderer { get; init; }

    /// <summary>Its looks, from the first level to the finished building: one more than there are levels.</summary>
    [NotNullOrEmptyCollection] public required List<Sprite> Sprites { get; init; }

    public bool IsStatic => true;
    public int Height => GridHeight;
    public int GraphicsSortingOrderReserve => SortingOrderReserve;
    public GridBoundingBox Area => LocalGridArea.BoundingBox + GridCoords;

    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    private bool IsEventCompleted => Road.ActiveEventId != EventId || !Road.ActiveEventIsPlayable;

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    public void OnTapped()
    {
        if (!IsEventCompleted && Road.ActiveEventCurLevelId is { } level) Menu.WindowsHelper.TryShowPlayWindow(level);
    }

    public override Task LookAtIt()
    {
        Vector3 focus = AdvanceAnimationCameraPosition.Position;
        return Menu.Town?.MetaCameraAnimationController.CenterCameraAsync(new Vector2(focus.X, focus.Y), AdvanceAnimationCameraMoveDuration)
            ?? Task.CompletedTask;
    }

    public override async Task PlayAdvanceAnimation()
    {
        await LookAtIt();
        if (Menu.Town is not { } town || _life.IsCancellationRequested) return;
        var dust = new MetaBuildingAnimationHelper(AdvanceAnimationDuration, [AdvanceAnimationPosition],
            () => Show(winsToHide: 0), town.MetaBuildingAnimationControllerPool);
        await dust.PlayAnimation(_life.Token);
    }

    protected override void InitInternal()
    {
        Node.Position = new Vector3(IsoGrid.GridToCart(GridCoords), 0);
        IsoObjectsContainer.Register(this);
        bool isJustWon = FarmContext.Instance.LoadingService.Payload is AfterLevelLoadingPayload { LevelId.IsStrikeEvent: true, LevelResult: true };
        Show(winsToHide: isJustWon ? 1 : 0);
        Listen(Road.OnActiveEventCurLevelIndexChanged, _ => Show(winsToHide: 0));
    }

    protected override void OnDestroyed()
    {
        _life.Cancel();
        IsoObjectsContainer.Unregister(this);
    }

    /// <param name="winsToHide">The last win stays a secret until the builders have come.</param>
    private void Show(int winsToHide)
    {
        int wins = IsEventCompleted ? Sprites.Count - 1 : Road.ActiveEventCurLevelIndex;
        SpriteRenderer.Sprite = Sprites[Math.Clamp(wins - winsToHide, 0, Sprites.Count - 1)];
    }
}

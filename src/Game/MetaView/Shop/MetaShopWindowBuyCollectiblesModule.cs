namespace Tillory.MetaView;

/// <summary>Slides into the shop when the player lacks only materials for something, and sells them.</summary>
public sealed class MetaShopWindowBuyCollectiblesModule : WindowPart
{
    private readonly List<MetaObjectCollectiblePriceInfo> _toBuyCollectibles = new(4);
    private MetaShopWindow _owner = null!;
    private BaseWindowsHelper _windows = null!;
    private int _price;
    private Motion? _animation;

    /// <summary>The panel that slides.</summary>
    public required Node MoveTransform { get; init; }

    /// <summary>Above the things that are lifted above the veil.</summary>
    public required Canvas PanelCanvas { get; init; }

    public required Node AppearPosition { get; init; }
    public required Node ShowPosition { get; init; }
    public required Node HidePosition { get; init; }

    /// <summary>The veil over the rest of the shop.</summary>
    public required CanvasGroup Background { get; init; }

    public required Button BackgroundButton { get; init; }
    public required Button HideButton { get; init; }
    public required Button BuyButton { get; init; }
    public required Label PriceText { get; init; }
    public required List<MetaShopWindowBuyCollectiblesModuleCollectibleItem> CollectibleItems { get; init; }

    public float BackgroundShowAlpha { get; init; } = 1;
    public float ShowAnimationMoveDuration { get; init; } = 1;
    public float ShowAnimationBackgroundFadeDuration { get; init; } = .5f;
    public float HideAnimationMoveDuration { get; init; } = 1;
    public float HideAnimationBackgroundFadeDuration { get; init; } = .5f;

    private GameState State => _owner.Town.State;

    public void Init(MetaShopWindow owner, BaseWindowsHelper windows)
    {
        _owner = owner;
        _windows = windows;
        Node.Active = false;
    }

    public void Show(MetaObjectPriceInfo price)
    {
        CollectWhatIsMissing(price);
        PriceText.Text = $"{_price}";
        Node.Active = true;
        PanelCanvas.Lift();
        PanelCanvas.Order++;
        _animation?.Kill();
        MoveTransform.AddRect().AnchoredPosition = AppearPosition.AddRect().AnchoredPosition;
        Background.Alpha = 0;
        _animation = Slide(ShowPosition, ShowAnimationMoveDuration, BackgroundShowAlpha, ShowAnimationBackgroundFadeDuration).OnDone(() =>
        {
            Listen(BackgroundButton, Hide);
            Listen(HideButton, Hide);
            Listen(BuyButton, OnBuyClick);
        });
    }

    public void Hide()
    {
        StopListening();
        _animation?.CompleteSilently();
        _animation = Slide(HidePosition, HideAnimationMoveDuration, 0, HideAnimationBackgroundFadeDuration).OnDone(Deinit);
    }

    public void Deinit()
    {
        StopListening();
        _animation?.Kill();
        _owner.ResetSorting();
        Node.Active = false;
    }

    private Motion Slide(Node to, float moveDuration, float alpha, float fadeDuration) =>
        Motion.Sequence(this).Then(MoveTransform.AddRect().MoveTo(to.AddRect().AnchoredPosition, moveDuration).Eased(Ease.OutCubic))
            .At(0, Background.FadeTo(alpha, fadeDuration));

    private void CollectWhatIsMissing(MetaObjectPriceInfo price)
    {
        _toBuyCollectibles.Clear();
        _price = 0;
        foreach (MetaObjectCollectiblePriceInfo part in price.CollectiblePriceInfos)
        {
            int missing = part.Amount - State.CollectiblesController.GetCollectibleAmount(part.Type);
            if (missing <= 0) continue;
            _toBuyCollectibles.Add(new MetaObjectCollectiblePriceInfo { Type = part.Type, Amount = missing });
            _price += _owner.Town.MetaController.GetCollectiblePrice(part.Type) * missing;
            _owner.SetCollectibleItemOnTop(part.Type);
        }
        if (_toBuyCollectibles.Count > CollectibleItems.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "Not enough CollectibleItems, need at least '{0}'", _toBuyCollectibles.Count);
        foreach ((int i, MetaShopWindowBuyCollectiblesModuleCollectibleItem item) in CollectibleItems.Index())
        {
            if (i < _toBuyCollectibles.Count) item.Init(_toBuyCollectibles[i], State.SpriteSetupController);
            else item.Node.Active = false;
        }
    }

    private void OnBuyClick()
    {
        if (State.BalanceController.TryBuy(_price, "buy_collectibles", AddCollectibles)) Hide();
        else _windows.TryShowShopWindow(hideOnPurchaseSuccess: true);
    }

    private bool AddCollectibles()
    {
        foreach (MetaObjectCollectiblePriceInfo part in _toBuyCollectibles) State.CollectiblesController.AddCollectible(part.Type, part.Amount);
        return true;
    }
}

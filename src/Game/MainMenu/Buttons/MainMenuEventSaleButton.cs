namespace Tillory.MainMenu;

/// <summary>Leads to the large sale that runs, with a picture that comes with it.</summary>
public sealed class MainMenuEventSaleButton : MainMenuEventButton
{
    /// <summary>Those that have begun since the menu opened. They have the button wherever they belong.</summary>
    private readonly HashSet<string> _newSales = [];

    private SaleInfo? _sale;

    public required Image Image { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Listen(GameState.Instance.SalesController.OnSaleStarted, name => _newSales.Add(name));
        base.InitInternal(starter);
    }

    protected override DateTime? FindEnd()
    {
        SalesController sales = GameState.Instance.SalesController;
        ShopController shop = GameState.Instance.ShopController;
        SaleInfo? before = _sale;
        _sale = sales.ActiveSaleStates.Keys.Select(sales.GetSaleInfo)
            .FirstOrDefault(info => info is { IsEventSale: true } && (info.PlacementType == SalePlacementType.Meta || _newSales.Contains(info.Name))
                && shop.CanOffer(info));
        if (_sale == null) return null;
        if (_sale != before) Image.Sprite = sales.GetSaleResources(_sale.Name)?.Resources.GetValueOrDefault(SaleCdnResourceNames.MetaIcon);
        return sales.GetActiveSaleEndTime(_sale.Name);
    }

    protected override void Open() => Windows.TryShowSaleWindowAsync(_sale!).Forget(this);
}

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Offers a player who keeps losing the booster that would help most. Whoever has none can buy some here.</summary>
[WindowContent(WindowContentType.Farm)]
public sealed class BoosterSuggestionWindow : BaseWindow
{
    private const string Source = "booster_buy_after_level";

    private FarmWindowsHelper _windows = null!;
    private GameState _state = null!;
    private Promise<BoosterType> _answer = null!;
    private BoosterType _boosterType = BoosterType.Unknown;
    private int _boosterBuyAmount, _boosterPriceSoft;

    public required List<Image> BoosterIconImages { get; init; }
    public required LocaleTextDynamic BoosterDescriptionText { get; init; }

    /// <summary>How many the player has.</summary>
    public required Label BoosterAmountText { get; init; }

    public required Button UseBoosterButton { get; init; }
    public required Button BuyAndUseBoosterButton { get; init; }
    public required Label BoosterPriceText { get; init; }

    /// <summary>Tells how many there are in a pack.</summary>
    public required Node BoosterBuyAmountTextRoot { get; init; }

    public required Label BoosterBuyAmountText { get; init; }

    /// <param name="answer">Gets the booster that the player takes along, or <see cref="BoosterType.Unknown"/>.</param>
    public void Init(Promise<BoosterType> answer, LevelId levelId, FarmWindowsHelper windows, GameState state)
    {
        _answer = answer;
        _windows = windows;
        _state = state;
        _boosterType = state.BoostersController.GetRecommendedBoosterAfterLose(levelId);
        if (_boosterType == BoosterType.Unknown)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Unknown recommended booster type, using Shield");
            _boosterType = BoosterType.Shield;
        }
        foreach (Image icon in BoosterIconImages) icon.Sprite = state.SpriteSetupController.SharedSpriteSetup!.GetBoosterIconSprite(_boosterType);
        BoosterDescriptionText.SetText(string.Format(null, BoostersController.BoosterDescIdTemplate, _boosterType.ConvertToString()));
        BoosterInfo? info = state.DefsController.GetBoosterInfo(_boosterType);
        _boosterBuyAmount = info?.BuyAmount ?? 0;
        _boosterPriceSoft = info?.PriceSoft ?? 0;
        if (_boosterPriceSoft < 1)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "BoosterSuggestionWindow doesn't support non-soft price for booster '{0}'",
                _boosterType.ConvertToString());
        BoosterBuyAmountText.Text = $"+{_boosterBuyAmount}";
        BoosterPriceText.Text = SoftCurrencyUtils.GetPrettyString(_boosterPriceSoft);
        Refresh();
        Listen(UseBoosterButton, OnUseBoosterClick);
        Listen(BuyAndUseBoosterButton, OnBuyAndUseBoosterClick);
        Listen(state.BoostersController.OnBoosterAdded, OnBoosterAdded);
        windows.ShowBalance(this);
        Controller.Show();
    }

    /// <summary>Without an answer the player goes on without a booster.</summary>
    public override void OnHide()
    {
        if (_answer.IsPending) _answer.Resolve(BoosterType.Unknown);
        base.OnHide();
    }

    public override void Deinit() => _windows.HideBalance(this);

    private void Refresh()
    {
        int amount = _state.BoostersController.GetBoosterAmount(_boosterType);
        BoosterAmountText.Text = $"{amount}";
        UseBoosterButton.Node.Active = amount > 0;
        BuyAndUseBoosterButton.Node.Active = BoosterBuyAmountTextRoot.Active = amount < 1;
    }

    /// <summary>Some may also come from the shop.</summary>
    private void OnBoosterAdded(BoosterAdded added)
    {
        if (added.BoosterType == _boosterType) Refresh();
    }

    /// <summary>It is taken from the stock when the next level begins.</summary>
    private void OnUseBoosterClick()
    {
        _answer.Resolve(_boosterType);
        OnHide();
    }

    private void OnBuyAndUseBoosterClick()
    {
        if (_state.BalanceController.TryBuy(_boosterPriceSoft, Source, AddBoosters)) OnUseBoosterClick();
        else _windows.TryShowShopWindow(hideOnPurchaseSuccess: true);
    }

    private bool AddBoosters()
    {
        _state.BoostersController.AddBooster(_boosterType, _boosterBuyAmount, Source);
        return true;
    }
}

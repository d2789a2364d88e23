namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Sells a pack of one booster.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class BuyBoosterWindow : BaseWindow
{
    private GameState _state = null!;
    private BoosterInfo _booster = null!;
    private Action? _onNotEnoughSoft;

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic DescText { get; init; }
    public required Image BoosterIcon { get; init; }
    public required Label BoosterAmountText { get; init; }
    public required Label PriceText { get; init; }
    public required Button BuyBoosterButton { get; init; }

    /// <param name="onNotEnoughSoft">What happens when the player has too few coins.</param>
    public void Init(BoosterType type, Action? onNotEnoughSoft, GameState state)
    {
        if (state.DefsController.GetBoosterInfo(type) is not { } booster) return;
        _booster = booster;
        _onNotEnoughSoft = onNotEnoughSoft;
        _state = state;
        string name = type.ConvertToString();
        TitleText.SetText(string.Format(null, BoostersController.BoosterNameIdTemplate, name));
        DescText.SetText(string.Format(null, BoostersController.BoosterDescIdTemplate, name));
        BoosterIcon.Sprite = state.SpriteSetupController.SharedSpriteSetup!.GetBoosterIconSprite(type);
        BoosterAmountText.Text = $"<size=80%>x</size>{booster.BuyAmount}";
        PriceText.Text = SoftCurrencyUtils.GetPrettyString(booster.PriceSoft);
        Listen(BuyBoosterButton, OnBuyClick);
        Controller.Show();
    }

    private void OnBuyClick()
    {
        if (!_state.BalanceController.TryBuy(_booster.PriceSoft, "booster_buy", AddBoosters))
        {
            _onNotEnoughSoft?.Invoke();
            return;
        }
        _state.AnalyticsController.OnBoosterPurchased(_booster.BoosterType, _booster.BuyAmount, _booster.PriceSoft);
        OnHide();
    }

    private bool AddBoosters()
    {
        _state.BoostersController.AddBooster(_booster.BoosterType, _booster.BuyAmount, "buy");
        return true;
    }
}

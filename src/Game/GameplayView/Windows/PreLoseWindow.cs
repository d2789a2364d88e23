namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The level is about to be lost. The player can pay to go on: with more time, more customers, or as if nothing had happened.</summary>
[WindowContent(WindowContentType.Farm)]
public sealed class PreLoseWindow : BaseWindow
{
    /// <summary>Whoever has reached so much of the goal was close.</summary>
    private const float CloseShare = .7f;

    private BaseCurLevelInfoProvider _level = null!;
    private FarmManager _farmManager = null!;
    private FarmWindowsHelper _windows = null!;
    private FarmLevelExitWindowsManager _exitWindows = null!;
    private GameState _state = null!;
    private LevelLimitType _lossReason;
    private int _price;
    private bool _isBoosterUsed;

    public required Image HeaderImage { get; init; }
    public required LocaleTextDynamic TitleText { get; init; }
    public required Button CloseButton { get; init; }
    public required Image TargetIcon { get; init; }
    public required Label TargetProgressText { get; init; }
    public required Node CompleteIndicatorTargetIcon { get; init; }
    public required Node FailedIndicatorTargetIcon { get; init; }
    public required Node LimitWindowPlankRoot { get; init; }
    public required Image LimitWindowPlankIcon { get; init; }
    public required Node LimitWindowPlankFailedIndicatorRoot { get; init; }
    public required Image LoseBoosterImage { get; init; }
    public required LocaleTextDynamic LoseBoosterDescText { get; init; }

    /// <summary>How much time or how many customers the player would get.</summary>
    public required Node LoseBoosterAmountRoot { get; init; }

    public required Label LoseBoosterAmountText { get; init; }
    public required Button UseLoseBoosterButton { get; init; }
    public required Label BoosterPriceText { get; init; }

    /// <summary>Tells that closing the window costs a life.</summary>
    public required Node LoseLiveBubbleRoot { get; init; }

    public required Sprite TimeBoosterIcon { get; init; }
    public required Sprite VisitorBoosterIcon { get; init; }
    public required Sprite SecondChance { get; init; }

    private bool IsFar => _farmManager.CurLevelTargetProgress < _level.LevelTargetCount * CloseShare;

    /// <param name="lossReason">The limit that was broken, or none when the target was missed.</param>
    public void Init(
        LevelLimitType lossReason, BaseCurLevelInfoProvider level, FarmManager farmManager,
        FarmWindowsHelper windows, FarmLevelExitWindowsManager exitWindows, GameState state)
    {
        _lossReason = lossReason;
        _level = level;
        _farmManager = farmManager;
        _windows = windows;
        _exitWindows = exitWindows;
        _state = state;
        _isBoosterUsed = false;
        HeaderImage.Sprite = level.SharedSpriteSetup.GetLevelHeaderSprite(level.DifficultyGrade);
        TryInitCloseButton(isHard: level.DifficultyGrade != LevelDifficultyGrade.Normal);
        ShowTarget();
        ShowLimit(level.SharedSpriteSetup);
        ShowOffer();
        ShowCost();
        Listen(state.LivesController.OnUnlimitedLivesChanged, _ => ShowCost());
        Listen(UseLoseBoosterButton, OnUseLoseBoosterClick);
        Listen(CloseButton, OnCloseButtonClick);
        windows.ShowBalance(this);
        Controller.Show();
    }

    public override void Deinit() => _windows.HideBalance(this);

    public override void OnBackButtonPressed() => OnCloseButtonClick();

    /// <summary>Whoever closes the window without going on has lost the level.</summary>
    public override void OnHide()
    {
        base.OnHide();
        if (_isBoosterUsed) return;
        _farmManager.LoseLevel(_lossReason, preemptively: false);
        _exitWindows.ShowLevelLoseWindows(preemptively: false, _lossReason).Forget(this);
    }

    private void ShowTarget()
    {
        int progress = _farmManager.CurLevelTargetProgress;
        int target = _level.LevelTargetCount;
        bool isReached = progress >= target;
        TitleText.SetText("Gameplay.PreLoseWindow." + (IsFar ? "TitleFar" : "Title"));
        TargetIcon.Sprite = _level.SharedSpriteSetup.GetLevelTargetSmallSprite(_level.LevelTargetType);
        TargetProgressText.Text = isReached ? $"{progress}/{target}" : $"<color=red>{progress}</color>/{target}";
        CompleteIndicatorTargetIcon.Active = isReached;
        FailedIndicatorTargetIcon.Active = !isReached;
    }

    private void ShowLimit(SharedSpriteSetup sprites)
    {
        bool hasLimit = _level.LevelLimits.Count > 0;
        LimitWindowPlankRoot.Active = hasLimit;
        if (!hasLimit) return;
        LimitWindowPlankIcon.Sprite = sprites.GetLevelLimitFlatSprite(_level.LevelLimits[0]);
        LimitWindowPlankFailedIndicatorRoot.Active = _level.LevelLimits[0] == _lossReason;
    }

    private void ShowOffer()
    {
        DefsController defs = _state.DefsController;
        LoseBoosterType type = BoostersController.GetLoseBoosterType(_lossReason, _level.LevelType);
        (Sprite Icon, string Text, string Amount, PostLevelBoosterInfo Booster) offer = type switch
        {
            LoseBoosterType.Time => (TimeBoosterIcon, "LoseBoosterTime",
                "+" + _state.LocaleController.TransFormat("Common.TimeDelta.PrettyShortSeconds", defs.AddTimeBoosterInfo.Time.Sec), defs.AddTimeBoosterInfo),
            LoseBoosterType.Customers => (VisitorBoosterIcon, "LoseBoosterVisitors",
                $"+{defs.AddCustomersBoosterInfo.Customers}", defs.AddCustomersBoosterInfo),
            _ => (SecondChance, "LoseBoosterScndChance", "", defs.SecondChanceBoosterInfo),
        };
        LoseBoosterImage.Sprite = offer.Icon;
        // Whoever pays for more time or guests knows how much they have to make of them.
        if (IsFar && type != LoseBoosterType.SecondChance)
            LoseBoosterDescText.SetTextFormat("Gameplay.PreLoseWindow.LoseBoosterFar", _level.LevelTargetCount - _farmManager.CurLevelTargetProgress);
        else LoseBoosterDescText.SetText("Gameplay.PreLoseWindow." + offer.Text);
        LoseBoosterAmountRoot.Active = offer.Amount.Length > 0;
        LoseBoosterAmountText.Text = offer.Amount;
        List<PriceStepInfo> prices = offer.Booster.Steps;
        _price = prices[Math.Min(_farmManager.LoseBoostersUsedCount, prices.Count - 1)].PriceSoft;
        if (_price < 1) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Booster '{0}' price is zero", type);
        BoosterPriceText.Text = SoftCurrencyUtils.GetPrettyString(_price);
    }

    /// <summary>What the player gets in the shop meanwhile may make lives unlimited.</summary>
    private void ShowCost() => LoseLiveBubbleRoot.Active = _state.LivesController.AreLivesAtStake;

    private void OnUseLoseBoosterClick()
    {
        if (!_state.BalanceController.IsEnoughSoft(_price))
        {
            _windows.TryShowShopWindow(hideOnPurchaseSuccess: true);
            return;
        }
        _isBoosterUsed = true;
        OnHide();
        _state.AnalyticsController.OnPostLevelBoosterPurchased(BoostersController.GetLoseBoosterType(_lossReason, _level.LevelType), _price);
        _state.BalanceController.TrySubSoft(_price, "lost_booster_buy");
        _farmManager.TryUseLoseBooster(_lossReason, fromAdvertisement: false);
        EventManager.Fire(new PaidLoseBoosterUsed(_price));
    }

    /// <summary>In the event of wins in a row the player is asked once more.</summary>
    private void OnCloseButtonClick()
    {
        if (!_level.LevelId.IsStrikeEvent)
        {
            OnHide();
            return;
        }
        Controller.Hide();
        _windows.TryShowStrikeEventWarningWindowFromPreLoseWindow(_lossReason);
    }
}

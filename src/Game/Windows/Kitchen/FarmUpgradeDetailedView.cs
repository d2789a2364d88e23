using System.Numerics;

namespace Tillory.Economy;

/// <summary>What the chosen machine can do, what its next level brings, and what it takes to get there.</summary>
public sealed class FarmUpgradeDetailedView : WindowPart, IUpdate
{
    private const float UpgradeAnimationFadeDuration = .4f, PunchStrength = .2f, PunchDuration = .5f, SparksTime = .3f;

    private FarmUpgradesShopWindow _owner = null!;
    private BaseWindowsHelper _windows = null!;
    private GameState _state = null!;
    private FarmUpgradeSpriteSetup? _icons;
    private string _farmName = "", _upgradeName = "";
    private bool _isDeliveryActive;
    private int _softSkipDeliveryPrice;
    private CancellationTokenSource? _upgradeAnimation;

    public required LocaleTextDynamic UpgradeNameText { get; init; }
    public required Node UpgradeIconRoot { get; init; }
    public required Image OldUpgradeIcon { get; init; }
    public required Image NewUpgradeIcon { get; init; }
    public required ParticleSystem UpgradeIconParticleSystem { get; init; }
    public required FarmUpgradeValueView UpgradeCookingTimeValueView { get; init; }
    public required FarmUpgradeValueView UpgradeFoodPriceValueView { get; init; }
    public required FarmUpgradeValueView UpgradePlacesValueView { get; init; }

    public required Node MaxUpgradeRoot { get; init; }
    public required Node UpgradeLockedRoot { get; init; }
    public required LocaleTextDynamic UpgradeLockedText { get; init; }

    public required Node UpgradeActiveDeliveryRoot { get; init; }
    public required Label UpgradeActiveDeliveryTimerText { get; init; }
    public required Slider UpgradeActiveDeliveryProgressBarSlider { get; init; }
    public required Button UpgradeActiveDeliverySoftSkipButton { get; init; }
    public required Label UpgradeActiveDeliverySoftSkipPriceText { get; init; }
    public required Node UpgradeActiveDeliverySoftSkipPriceTextRoot { get; init; }
    public required Node UpgradeActiveDeliverySoftSkipFreeTextRoot { get; init; }
    public required Button UpgradeActiveDeliveryAdSkipButton { get; init; }
    public required Label UpgradeActiveDeliveryAdSkipTimeText { get; init; }

    public required Node UpgradeAvailableRoot { get; init; }
    public required Label UpgradeAvailableDeliveryTimeText { get; init; }
    public required Label UpgradeAvailablePriceText { get; init; }
    public required Button UpgradeAvailableBuyUpgradeButton { get; init; }
    public required Button UpgradeAvailableWatchAdButton { get; init; }

    private UpgradesController Upgrades => _state.UpgradesController;
    private UpgradesDeliveryController Deliveries => _state.UpgradesDeliveryController;
    private AdvertisementController Ads => _state.AdvertisementController;
    private int Level => Upgrades.GetCurUpgradeLevel(_farmName, _upgradeName);
    private int TotalLevels => Upgrades.GetTotalUpgradeLevels(_farmName, _upgradeName);

    public void Init(FarmUpgradesShopWindow owner, BaseWindowsHelper windows, GameState state)
    {
        _owner = owner;
        _windows = windows;
        _state = state;
        _icons = state.SpriteSetupController.GetFarmSpriteSetup(state.ProgressController.NextRegularLevelId.FarmName);
        Listen(UpgradeActiveDeliverySoftSkipButton, OnSoftSkip);
        Listen(UpgradeActiveDeliveryAdSkipButton, OnAdSkip);
        Listen(UpgradeAvailableBuyUpgradeButton, OnBuyUpgrade);
        Listen(UpgradeAvailableWatchAdButton, OnWatchAdForUpgrade);
        Listen(Deliveries.OnFinishedDeliveries, OnFinishedDeliveries);
    }

    public void Deinit()
    {
        _upgradeAnimation?.Cancel();
        _isDeliveryActive = false;
    }

    public void OnSelectedUpgradeChanged(string farmName, string upgradeName)
    {
        _farmName = farmName;
        _upgradeName = upgradeName;
        UpgradeNameText.SetText($"Common.FarmMachineNames.{farmName}.{upgradeName}");
        UpdateView();
    }

    public void Update()
    {
        if (_isDeliveryActive && TimerUpdater.Instance.ShouldTick) UpdateActiveDeliveryValues();
    }

    private void UpdateView()
    {
        OldUpgradeIcon.Sprite = GetIcon();
        OldUpgradeIcon.Alpha = 1;
        NewUpgradeIcon.Node.Active = UpgradeIconParticleSystem.Node.Active = false;
        MaxUpgradeRoot.Active = UpgradeLockedRoot.Active = UpgradeActiveDeliveryRoot.Active = UpgradeAvailableRoot.Active = _isDeliveryActive = false;
        UpdateValues();
        if (_owner.IsUpgradeViewLocked(_farmName, _upgradeName)) ShowLocked();
        else if (TotalLevels == Level + 1) MaxUpgradeRoot.Active = true;
        else if (Deliveries.IsDeliveryInProgress(_farmName, _upgradeName)) ShowDelivery();
        else if (Upgrades.CanUpgrade(_farmName, _upgradeName)) ShowAvailable();
        else
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this,
                "Unsupported scenario: can't upgrade ('{0}', '{1}'), but the upgrade isn't fully upgraded and no delivery in progress",
                _farmName, _upgradeName);
            MaxUpgradeRoot.Active = true;
        }
        EventManager.Fire(new FarmUpgradeDetailedViewUpdated());
    }

    private void ShowLocked()
    {
        UpgradeLockedRoot.Active = true;
        _owner.ShowUnlockLevel(UpgradeLockedText, _farmName, _upgradeName);
    }

    private void ShowDelivery()
    {
        UpgradeActiveDeliveryRoot.Active = _isDeliveryActive = true;
        ShowAdSkip();
        UpdateActiveDeliveryValues();
    }

    private void ShowAvailable()
    {
        UpgradeAvailableRoot.Active = true;
        UpgradeAvailableDeliveryTimeText.Text = FarmUpgradeValueView.TextOf(Deliveries.GetDeliveryTime(_farmName, _upgradeName));
        UpgradeAvailablePriceText.Text = $"{Upgrades.GetUpgradeLevelPrice(_farmName, _upgradeName, Level + 1)}";
        UpgradeAvailableWatchAdButton.Node.Active = _state.DefsController.GetFeature(FeatureNames.FarmUpgradesForRewardedAd)
            && Upgrades.CanAcquireUpgradeForAd(_farmName, _upgradeName, Level + 1) && Ads.CanShowRewardedAd(AdPlacementNames.FarmUpgrade);
    }

    private void ShowAdSkip() => UpgradeActiveDeliveryAdSkipButton.Node.Active =
        Deliveries.CanAdSkipDelivery(_farmName, _upgradeName) && Ads.CanShowRewardedAd(AdPlacementNames.UpgradeDeliveryTimeSkip);

    private void UpdateActiveDeliveryValues()
    {
        if (!Deliveries.IsDeliveryInProgress(_farmName, _upgradeName)) return;
        TimeDelta left = Deliveries.GetDeliveryTimeLeft(_farmName, _upgradeName), whole = Deliveries.GetDeliveryTime(_farmName, _upgradeName);
        bool isFree = RunningLesson.Is(ManuallyStartedTutorialNames.FarmUpgradesShop);
        UpgradeActiveDeliveryTimerText.Text = left.Pretty;
        UpgradeActiveDeliveryProgressBarSlider.Value = whole.IsZero ? 1 : Math.Clamp((whole - left).Sec / whole.Sec, 0, 1);
        _softSkipDeliveryPrice = Deliveries.GetDeliverySkipPriceSoft(left);
        UpgradeActiveDeliverySoftSkipPriceText.Text = $"{_softSkipDeliveryPrice}";
        UpgradeActiveDeliverySoftSkipPriceTextRoot.Active = !isFree;
        UpgradeActiveDeliverySoftSkipFreeTextRoot.Active = isFree;
        TimeDelta skipped = _state.DefsController.UpgradesDeliveryInfo.UpgradesDeliveryAdvertisementInfo.TimeSkip;
        UpgradeActiveDeliveryAdSkipTimeText.Text = "-" + FarmUpgradeValueView.TextOf(left < skipped ? left : skipped);
    }

    /// <summary>Only what this machine's levels differ in.</summary>
    private void UpdateValues()
    {
        UpgradeCookingTimeValueView.Hide();
        UpgradeFoodPriceValueView.Hide();
        UpgradePlacesValueView.Hide();
        if (Upgrades.GetUpgradeInfo(_farmName, _upgradeName) is not { Levels: { Count: > 0 } levels }) return;
        UpgradeLevelInfo now = levels[Math.Max(Level, 0)], first = levels[0];
        if (TotalLevels == Level + 1)
        {
            if (levels.Exists(level => level.Time != first.Time)) UpgradeCookingTimeValueView.Show(FarmUpgradeValueView.TextOfCookingTime(now.Time));
            if (levels.Exists(level => level.FoodPrice != first.FoodPrice)) UpgradeFoodPriceValueView.Show(FarmUpgradeValueView.TextOfMoney(now.FoodPrice));
            if (levels.Exists(level => level.Places != first.Places)) UpgradePlacesValueView.Show($"{now.Places}");
            return;
        }
        if (levels.ElementAtOrDefault(Math.Max(Level, 0) + 1) is not { } next) return;
        if (next.Time < now.Time)
            UpgradeCookingTimeValueView.Show(FarmUpgradeValueView.TextOfCookingTime(now.Time), FarmUpgradeValueView.TextOfCookingTime(next.Time));
        if (next.FoodPrice > now.FoodPrice)
            UpgradeFoodPriceValueView.Show(FarmUpgradeValueView.TextOfMoney(now.FoodPrice), FarmUpgradeValueView.TextOfMoney(next.FoodPrice));
        if (next.Places > now.Places) UpgradePlacesValueView.Show($"{now.Places}", $"{next.Places}");
    }

    private Sprite? GetIcon() => _icons?.GetUpgradeIcon(_upgradeName, Math.Clamp(Level, 0, Math.Max(0, TotalLevels - 1)), Upgrades);

    private void OnSoftSkip()
    {
        bool isFree = RunningLesson.Is(ManuallyStartedTutorialNames.FarmUpgradesShop);
        int price = isFree ? 0 : _softSkipDeliveryPrice;
        if (_state.BalanceController.IsEnoughSoft(price))
            _state.BalanceController.TryBuy(price, "delivery_skip", () => Deliveries.SoftSkipDelivery(_farmName, _upgradeName, isFree));
        else _windows.TryShowShopWindow(false);
    }

    private void OnAdSkip()
    {
        // It may have arrived in this very second.
        if (!Deliveries.IsDeliveryInProgress(_farmName, _upgradeName)) return;
        Ads.ShowRewardedVideo(AdPlacementNames.UpgradeDeliveryTimeSkip, isWatched =>
        {
            if (isWatched)
            {
                ShowAdSkip();
                UpdateActiveDeliveryValues();
            }
            else TellIfOffline();
        }, delivery: new UpgradesDeliveryAdvertisementWatchContext(Level, _upgradeName, Deliveries.GetDeliveryProgressPercent(_farmName, _upgradeName)),
            onEarned: () =>
            {
                // Long films outlast some deliveries.
                if (Deliveries.CanAdSkipDelivery(_farmName, _upgradeName)) Deliveries.AdSkipDelivery(_farmName, _upgradeName);
            });
    }

    private void OnBuyUpgrade()
    {
        int level = Level + 1, price = Upgrades.GetUpgradeLevelPrice(_farmName, _upgradeName, level);
        if (!_state.BalanceController.IsEnoughSoft(price)) _windows.TryShowShopWindow(false);
        else if (_state.BalanceController.TryBuy(price, "upgrade", () => Deliveries.TryStartDelivery(_farmName, _upgradeName, level, price)))
            OnDeliveryBought(level, price);
        else Log.TraceErrorFormat(FarmLogTag.Behaviour, this,
            "FarmUpgradeDetailedView.OnBuyUpgradeClick: can't start delivery '{0}','{1}'", _farmName, _upgradeName);
    }

    private void OnWatchAdForUpgrade() => Ads.ShowRewardedVideo(AdPlacementNames.FarmUpgrade, isWatched =>
    {
        if (!isWatched) TellIfOffline();
    }, onEarned: () =>
    {
        int level = Level + 1;
        if (Deliveries.TryStartDelivery(_farmName, _upgradeName, level, 0)) OnDeliveryBought(level, 0);
        else Log.TraceErrorFormat(FarmLogTag.Behaviour, this,
            "FarmUpgradeDetailedView.OnUpgradeAcquireAdWatched: can't start delivery '{0}','{1}'", _farmName, _upgradeName);
    });

    private void OnDeliveryBought(int level, int price)
    {
        _state.AnalyticsController.OnUpgradePurchased(_upgradeName, level, price);
        UpdateView();
    }

    private void TellIfOffline()
    {
        if (!InternetConnection.IsAvailable) _windows.TryShowConnectionErrorWindow();
    }

    private void OnFinishedDeliveries(IReadOnlyList<string> upgradeNames)
    {
        if (upgradeNames.Contains(_upgradeName)) PlayUpgradeAnimationAsync().Forget(this);
    }

    /// <summary>The old machine turns into the new one as soon as the player can see it.</summary>
    private async Task PlayUpgradeAnimationAsync()
    {
        _upgradeAnimation?.Cancel();
        CancellationToken cancel = (_upgradeAnimation = new CancellationTokenSource()).Token;
        await FarmUpgradesShopWindow.WhenDeliveryIsOver(cancel);
        NewUpgradeIcon.Sprite = GetIcon();
        NewUpgradeIcon.Alpha = 0;
        NewUpgradeIcon.Node.Active = UpgradeIconParticleSystem.Node.Active = true;
        UpgradeIconParticleSystem.Play();
        UpgradeActiveDeliveryRoot.Active = false;
        await Motion.Sequence(Node)
            .At(0, OldUpgradeIcon.FadeTo(0, UpgradeAnimationFadeDuration))
            .At(0, NewUpgradeIcon.FadeTo(1, UpgradeAnimationFadeDuration))
            .At(0, UpgradeIconRoot.PunchScale(new Vector2(PunchStrength), PunchDuration, 1))
            .Wait(SparksTime)
            .WhenOver(cancel);
        UpdateView();
    }
}

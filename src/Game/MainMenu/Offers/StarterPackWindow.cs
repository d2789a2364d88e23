/*
 * Init binds a pack, shows the bundles that are not bought yet and starts the countdown, which
 * Update refreshes on timer ticks. A tap in a bundle view runs Buy, which goes through the
 * checkout, then refreshes bundles and time and hides the window once nothing is left to sell.
 * _state is also the sign that the window is open: Deinit clears it, and Update and Buy test it
 * before they touch the views.
 */
namespace Tillory.MainMenu;

/// <summary>Offers bundles to whoever has just begun, for a limited time, and once more when that is over.</summary>
[WindowContent(WindowContentType.StarterPack)]
public sealed class StarterPackWindow : OfferWindow, IUpdate
{
    private MainMenuWindowsHelper _windows = null!;

    /// <summary>Null while the window is closed.</summary>
    private GameState? _state;

    private StarterPackInfo _pack = null!;

    public required Node TimerRoot { get; init; }
    public required Label TimerText { get; init; }

    /// <summary>As many as a pack has bundles.</summary>
    public required List<StarterPackBundleView> BundleViews { get; init; }

    /// <summary>
    /// True when the time is over and a bundle is still on view, so neither a running offer nor a
    /// sold-out one asks.
    /// </summary>
    protected override bool NeedsWarning => !IsRunning && HasBundles;

    private StarterPackController Packs => _state!.StarterPackController;

    /// <summary>
    /// Reads what ShowBundles set last, so it follows a purchase only after that has run again.
    /// </summary>
    private bool HasBundles => BundleViews.Exists(static view => view.Node.Active);

    /// <summary>There is time left.</summary>
    private bool IsRunning => Packs.ActiveStarterPackName == _pack.Name && _state!.TimeController.InterpolatedTime < Packs.ActiveStarterPackEndTime;

    /// <summary>
    /// When the active state belongs to another pack or is null, this pack must have a finished
    /// state.
    /// </summary>
    private IReadOnlyList<string> BoughtProductIds =>
        Packs.ActiveStarterPackState is { } active && active.Name == _pack.Name
            ? active.BoughtProductIds
            : Packs.GetFinishedStarterPackState(_pack.Name)!.BoughtProductIds;

    public void Init(StarterPackInfo pack, MainMenuWindowsHelper windows, GameState state)
    {
        // Pack and state come first, because ShowBundles and ShowTime read them through the
        // properties above.
        _pack = pack;
        _windows = windows;
        _state = state;
        Checkout = new Checkout(windows, state.ShopController, state.RewardController);
        // Views and bundles are matched by index, so the pack needs at least as many bundles as
        // there are views.
        for (int i = 0; i < BundleViews.Count; i++)
        {
            BundleViews[i].Init(pack, pack.BundleInfos[i], state.ShopController, state.SpriteSetupController, state.LocaleController,
                bundle => Buy(bundle).Forget(this));
        }
        ShowBundles();
        ShowTime();
        EventManager.Fire<IAnalyticsEvent>(new StarterPackWindowShown(pack.Name));
        Controller.Show();
    }

    public override void Deinit() => _state = null;

    public void Update()
    {
        if (_state != null && TimerUpdater.Instance.ShouldTick) ShowTime();
    }

    protected override Task<bool> AskWhetherToLeave() => _windows.AskWhetherToLeaveOffer<StarterPackWarningWindow>();

    private void ShowTime()
    {
        TimerRoot.Active = IsRunning;
        if (IsRunning) TimerText.Text = TimeDelta.FromSpan(Packs.ActiveStarterPackEndTime - _state!.TimeController.InterpolatedTime).Pretty;
    }

    /// <summary>Each can be bought once.</summary>
    private void ShowBundles()
    {
        for (int i = 0; i < BundleViews.Count; i++) BundleViews[i].Node.Active = !BoughtProductIds.Contains(_pack.BundleInfos[i].ProductId);
    }

    private async Task Buy(StarterPackBundleInfo bundle)
    {
        // The window may be gone before the payment comes.
        if (!await Checkout.BuyOffer(bundle, bundle.RewardInfo, "starter_pack") || _state == null) return;
        ShowBundles();
        ShowTime();
        if (!HasBundles) OnHide();
    }
}

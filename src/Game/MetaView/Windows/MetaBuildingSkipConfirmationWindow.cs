/*
 * Offers to shorten the building time of one placed object, for soft money or for a rewarded clip.
 * Init binds the window to the building and shows it; Update then renews price and texts on timer
 * ticks until the building is complete, and closes the window. The building field is set only
 * while the window is in use, and both Update and the end of a clip check it before they act.
 */
namespace Tillory.MetaView;

/// <summary>Lets a new building be ready at once for money, or sooner for a clip. The price falls with the time that is left.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaBuildingSkipConfirmationWindow : BaseWindow, IUpdate
{
    private const string AdPartialSkipTimeTextTemplateId = "Meta.MetaBuildingSkipConfirmationWindow.AdPartialSkipText";
    private const string AdFullSkipTimeTextTemplateId = "Meta.MetaBuildingSkipConfirmationWindow.AdFullSkipText";

    private BaseWindowsHelper _windows = null!;
    private GameState _state = null!;
    private BaseRuntimeMetaPlacedObjectState? _building;
    /// <summary>
    /// The price last shown, and also the one that is charged: a click uses this number and does
    /// not work it out again.
    /// </summary>
    private int _softPrice;

    public required Label PriceText { get; init; }
    public required Button ConfirmButton { get; init; }
    public required Node AdSkipButtonRoot { get; init; }
    public required Button AdSkipButton { get; init; }
    public required LocaleTextDynamic AdSkipButtonText { get; init; }

    private MetaController Town => _state.MetaController;

    public void Init(string metaObjectId, BaseWindowsHelper windows, GameState state)
    {
        // An unknown id is logged and the window is never shown. The building then stays unset, so
        // Update does nothing.
        if (state.MetaController.RuntimeMetaGridState?.PlacedStates.GetValueOrDefault(metaObjectId) is not BaseRuntimeMetaPlacedObjectState building)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "No object state for id '{0}'", metaObjectId);
            return;
        }
        _building = building;
        _windows = windows;
        _state = state;
        ShowOffer(building);
        Listen(ConfirmButton, OnConfirmClick);
        Listen(AdSkipButton, OnAdSkipClick);
        Controller.Show();
    }

    /// <summary>
    /// Tells Update and a clip that ends later that this window no longer serves the building.
    /// </summary>
    public override void Deinit() => _building = null;

    /// <summary>When the builders have finished, there is nothing left to sell.</summary>
    public void Update()
    {
        if (_building is not { } building) return;
        if (!building.IsBuildingComplete)
        {
            // The offer changes with the time left, so it is renewed on ticks and not in every
            // frame.
            if (TimerUpdater.Instance.ShouldTick) ShowOffer(building);
        }
        else if (_windows.CurrentWindow == Controller) OnHide();
    }

    private void ShowOffer(BaseRuntimeMetaPlacedObjectState building)
    {
        _softPrice = Town.GetBuildingSkipPrice(TimeDelta.FromSec(building.BuildingTimeLeft));
        PriceText.Text = $"{_softPrice}";
        AdSkipButtonRoot.Active = Town.CanAdSkipBuilding(building.Id)
            && _state.AdvertisementController.CanShowRewardedAd(AdPlacementNames.MetaBuildingTimeSkip);
        // With a skip time of 1800 seconds, 1200 left gives the full text; exactly 1800 still
        // gives the partial one with the time in it.
        if (building.BuildingTimeLeft < Town.BuildingAdSkipTime.Sec) AdSkipButtonText.SetText(AdFullSkipTimeTextTemplateId);
        else AdSkipButtonText.SetTextFormat(AdPartialSkipTimeTextTemplateId, Town.BuildingAdSkipTime.GetUnformattedPrettyTimeText(_state.LocaleController));
    }

    private void OnConfirmClick()
    {
        // Without enough money the shop opens instead, and this window is not hidden here.
        if (!_state.BalanceController.CanSubSoft(_softPrice))
        {
            _windows.TryShowShopWindow(hideOnPurchaseSuccess: true);
            return;
        }
        _state.BalanceController.TryBuy(_softPrice, "skip_building", () => Town.TrySoftSkipBuilding(_building!.Id));
        OnHide();
    }

    private void OnAdSkipClick()
    {
        // The player has earned it for this building, whatever is open by the end of the clip.
        BaseRuntimeMetaPlacedObjectState building = _building!;
        // The reward goes to the captured building, so it does not depend on the field, which
        // Deinit may have cleared by then.
        _state.AdvertisementController.ShowRewardedVideo(AdPlacementNames.MetaBuildingTimeSkip, isWatched => OnAdvertisementWatched(building, isWatched),
            onEarned: () => Town.TryAdSkipBuilding(building.Id));
    }

    private void OnAdvertisementWatched(BaseRuntimeMetaPlacedObjectState building, bool isWatched)
    {
        // If the window was closed or now serves another building, the end of the clip must not
        // hide it or open an error over it.
        if (building != _building) return;
        OnHide();
        if (!isWatched && !InternetConnection.IsAvailable) _windows.TryShowConnectionErrorWindow();
    }
}

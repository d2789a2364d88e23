namespace Tillory.MetaView;

/// <summary>Lets a new building be ready at once for money, or sooner for a clip.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaBuildingSkipConfirmationWindow : BaseWindow
{
    private const string AdPartialSkipTimeTextTemplateId = "Meta.MetaBuildingSkipConfirmationWindow.AdPartialSkipText";
    private const string AdFullSkipTimeTextTemplateId = "Meta.MetaBuildingSkipConfirmationWindow.AdFullSkipText";

    private BaseWindowsHelper _windows = null!;
    private GameState _state = null!;
    private string _metaObjectId = "";
    private int _softPrice;

    public required Label PriceText { get; init; }
    public required Button ConfirmButton { get; init; }
    public required Node AdSkipButtonRoot { get; init; }
    public required Button AdSkipButton { get; init; }
    public required LocaleTextDynamic AdSkipButtonText { get; init; }

    private MetaController Town => _state.MetaController;

    public void Init(string metaObjectId, BaseWindowsHelper windows, GameState state)
    {
        if (state.MetaController.RuntimeMetaGridState?.PlacedStates.GetValueOrDefault(metaObjectId) is not BaseRuntimeMetaPlacedObjectState building)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "No object state for id '{0}'", metaObjectId);
            return;
        }
        _metaObjectId = metaObjectId;
        _windows = windows;
        _state = state;
        _softPrice = Town.GetBuildingSkipPrice(TimeDelta.FromSec(building.BuildingTimeLeft));
        PriceText.Text = $"{_softPrice}";
        AdSkipButtonRoot.Active = Town.CanAdSkipBuilding(metaObjectId)
            && state.AdvertisementController.CanShowRewardedAd(AdPlacementNames.MetaBuildingTimeSkip);
        if (building.BuildingTimeLeft < Town.BuildingAdSkipTime.Sec) AdSkipButtonText.SetText(AdFullSkipTimeTextTemplateId);
        else AdSkipButtonText.SetTextFormat(AdPartialSkipTimeTextTemplateId, Town.BuildingAdSkipTime.GetUnformattedPrettyTimeText(state.LocaleController));
        Listen(ConfirmButton, OnConfirmClick);
        Listen(AdSkipButton, OnAdSkipClick);
        Controller.Show();
    }

    public override void Deinit() => _metaObjectId = "";

    private void OnConfirmClick()
    {
        if (!_state.BalanceController.CanSubSoft(_softPrice))
        {
            _windows.TryShowShopWindow(hideOnPurchaseSuccess: true);
            return;
        }
        _state.BalanceController.TryBuy(_softPrice, "skip_building", () => Town.TrySoftSkipBuilding(_metaObjectId));
        OnHide();
    }

    private void OnAdSkipClick()
    {
        // The builders may have finished meanwhile.
        if (!Town.CanAdSkipBuilding(_metaObjectId))
        {
            OnHide();
            return;
        }
        // The player has earned it for this building, whatever is open by the end of the clip.
        string id = _metaObjectId;
        _state.AdvertisementController.ShowRewardedVideo(AdPlacementNames.MetaBuildingTimeSkip, isWatched => OnAdvertisementWatched(id, isWatched),
            onEarned: () => Town.TryAdSkipBuilding(id));
    }

    private void OnAdvertisementWatched(string id, bool isWatched)
    {
        if (id != _metaObjectId) return;
        OnHide();
        if (!isWatched && !InternetConnection.IsAvailable) _windows.TryShowConnectionErrorWindow();
    }
}

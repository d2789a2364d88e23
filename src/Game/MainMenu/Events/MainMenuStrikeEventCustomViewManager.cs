namespace Tillory.MainMenu;

/// <summary>Puts the building of a road of wins into the town. It stands there as long as the road is open, unless the player has missed its end.</summary>
public sealed class MainMenuStrikeEventCustomViewManager : BaseGameComponent<MainMenuStarter>
{
    private MainMenuStarter _menu = null!;
    private Task _setup = Task.CompletedTask;

    /// <summary>As long as somebody holds it, the building's pictures stay.</summary>
    private IBundleWrapper? _bundle;

    private BaseMainMenuStrikeEventCustomView? _activeCustomView;

    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    /// <summary>Shows what the last win has brought, as soon as the building is there.</summary>
    public async Task PlayStrikeEventAdvanceAnimation()
    {
        await _setup;
        if (_activeCustomView == null) Log.TraceError(FarmLogTag.StrikeEvent, "Custom view is null");
        else await _activeCustomView.PlayAdvanceAnimation();
    }

    /// <summary>Leads the player's eyes to the building.</summary>
    public async Task ShowBuilding()
    {
        await _setup;
        if (_activeCustomView != null) await _activeCustomView.LookAtIt();
    }

    protected override void InitInternal(MainMenuStarter menu)
    {
        _menu = menu;
        TrySetupStrikeEventCustomView();
        Listen(Road.OnEventStarted, TrySetupStrikeEventCustomView);
        Listen(Road.OnEventFinished, OnStrikeEventFinished);
    }

    private void TrySetupStrikeEventCustomView()
    {
        if (Road.EventWithCustomView is { } road) _setup = SetupCustomView(road);
    }

    private async Task SetupCustomView(StrikeEventEventInfo road)
    {
        try
        {
            _bundle = await FarmContext.Instance.BundlesLoader.DownloadBundle(StrikeEventController.GetCustomViewBundleName(road));
            IReadOnlyList<BaseMainMenuStrikeEventCustomView> models = await _bundle.LoadAllAssetAsync<BaseMainMenuStrikeEventCustomView>();
            // The road may have ended meanwhile.
            if (!this.IsAlive() || Road.EventWithCustomView?.CommonInfo.Id != road.CommonInfo.Id) return;
            ResetActiveCustomView();
            if (models.Count == 0)
            {
                Log.TraceErrorFormat(FarmLogTag.StrikeEvent, "There is no building in '{0}'", StrikeEventController.GetCustomViewBundleName(road));
                return;
            }
            _activeCustomView = Template.Of(models[0])!.Create<BaseMainMenuStrikeEventCustomView>(_menu.Town?.ObjectsParent)!;
            _activeCustomView.Init(road.CommonInfo.Id, _menu);
        }
        catch (Exception exception)
        {
            // The town does without it until the next visit.
            Log.TraceException(exception, important: true);
        }
    }

    private void OnStrikeEventFinished(StrikeEventFinishReason reason)
    {
        if (reason != StrikeEventFinishReason.Win) ResetActiveCustomView();
    }

    private void ResetActiveCustomView()
    {
        _activeCustomView?.Node.Destroy();
        _activeCustomView = null;
    }
}

namespace Tillory.Manager;

/// <summary>Decides what the player sees first.</summary>
public sealed class StartManager(LoadingService loadingService)
{
    /// <summary>Only the menu can tell or ask what comes next.</summary>
    private static bool IsMenuAsked => GameState.Instance.IsFromFuture || GameState.Instance.StateController.HasQuestion;

    private static bool IsNothingWon => GameState.Instance.ProgressController.NextRegularLevelId.Equals(GameState.Instance.FarmController.FirstLevel);

    /// <summary>Whoever has brought a player's key here goes on with that player's farm, and not with the comic.</summary>
    public Task TryBringFarmAlong() =>
        IsNothingWon && !GameState.Instance.CloudController.IsNewcomer ? loadingService.TryWaitLogin() : Task.CompletedTask;

    /// <summary>Once for every new player.</summary>
    public async Task TryShowComics(ComicsTransitionView comicsTransitionView)
    {
        ComicsController comics = GameState.Instance.ComicsController;
        if (!comics.NeedShowComics || IsMenuAsked) return;
        // Without its bundle the comic is missed, and that is no reason to stay here.
        Promise<IBundleWrapper> bundle = ComicsController.DownloadComicsBundles(FarmContext.Instance.BundlesLoader);
        await AsyncUtils.WaitPromise(bundle);
        await comicsTransitionView.Appear();
        await ComicsService.ShowComics();
        GC.KeepAlive(bundle);
        comics.SetComicShown();
    }

    /// <summary>
    /// A new player cooks at once; everybody else comes to the menu.
    /// So does whoever needs a newer client for the saved game, here or in the cloud: the menu says so.
    /// </summary>
    public async Task LoadAsync()
    {
        await Frames.Until(() => !loadingService.IsActive);
        GameState state = GameState.Instance;
        if (IsMenuAsked || state.ProgressController.IsLastRegularLevelWon || !IsNothingWon)
        {
            await loadingService.LoadMainMenuAsync();
            return;
        }
        // Only the menu could tell that the game was closed in this level, and what that cost.
        state.LivesController.ForgiveLeftLevel();
        LevelId next = state.ProgressController.NextRegularLevelId;
        state.LevelController.StartLevel(next, [], recommendedPreLevelBoosterActive: false);
        await loadingService.LoadFarmAsync(next.FarmName);
    }
}

namespace Tillory.Cheats;

/// <summary>Takes the player to any level, or back to the very beginning. Refuses to in the hands of players.</summary>
public static class CheatHelper
{
    private const string Source = "cheat";

    private static GameState State => GameState.Instance;

    private static IConfigsLoader ConfigsLoader => FarmContext.Instance.ConfigsLoader;

    public static bool CheckProduction()
    {
        if (!Configs.IsProd) return true;
        Log.TraceError(FarmLogTag.Utils, "Cheating in production!");
        return false;
    }

    /// <summary>The player is a new one, in the cloud too: what the old one has there stays. So does the farm here, see <see cref="OwnFarm"/>.</summary>
    public static void ResetProfile() => BeginAnew(static () => { });

    /// <summary>The same, and nothing is left of what this machine knows beside the farm.</summary>
    public static void ResetMachine() => BeginAnew(ProjectContextResolver.DeviceStorage.DeleteAll);

    /// <summary>Forgets all configs and gets the newest.</summary>
    public static async Promise ReloadConfigs()
    {
        if (!CheckProduction()) throw new InvalidOperationException("Can't use cheat functions in production!");
        ConfigsLoader.ClearEmbeddedConfigs();
        ConfigsLoader.ClearSavedConfigs();
        ConfigsLoader.ResetLastLoadTime();
        await ConfigsLoader.DownloadNewestConfigs();
        State.TryRefreshConfigs();
    }

    /// <summary>The player has won the next level.</summary>
    public static void SkipLevel() => SkipLevels(1);

    /// <summary>One save for all of them.</summary>
    public static void SkipLevels(int levelsNum)
    {
        if (!CheckProduction() || levelsNum <= 0) return;
        using UnsaveGroup group = State.BeginUnsaveGroup(saveAnyways: true);
        for (int left = levelsNum; left > 0; left--)
        {
            if (left == 1 && levelsNum > 1) SeeWhatIsNew();
            WinNextLevel();
        }
        State.AnalyticsController.UpdateProgressProperties();
    }

    /// <param name="globalLevelIndex">Among the levels of all farms, counted from 0.</param>
    /// <param name="upload">The player's copy in the cloud goes along.</param>
    public static async Task GoToLevel(int globalLevelIndex, bool upload)
    {
        if (!CheckProduction()) return;
        if (globalLevelIndex < 0 || State.FarmController.FindLevelByGlobalIndex(globalLevelIndex) == null)
        {
            Log.TraceErrorFormat(FarmLogTag.Utils, "There is no level {0}: the last one is {1}.",
                globalLevelIndex + 1L, State.FarmController.GetLastLevelId().GlobalIndex + 1);
            return;
        }
        int way = globalLevelIndex - FindPosition();
        if (way == 0) return;
        if (way > 0) SkipLevels(way);
        else await ResetAndSkipToLevel(globalLevelIndex);
        if (upload) State.StateController.ResetRemoteState();
    }

    public static void SetMetaGameplaySpeed(float speedMultiplier) => MetaController.CheatSetMetaGameplaySpeed(speedMultiplier);

    private static void BeginAnew(Action forgetMore)
    {
        if (!CheckProduction()) return;
        OwnFarm.LeaveFor(() =>
        {
            forgetMore();
            State.CloudController.ForgetPlayer();
            State.ResetProfile();
            State.Reload();
        });
    }

    /// <summary>Whoever has won everything stands behind the last level.</summary>
    private static int FindPosition()
    {
        ProgressController progress = State.ProgressController;
        return progress.NextRegularLevelId.GlobalIndex + (progress.IsLastRegularLevelWon ? progress.EndlessTotalLevelIndex + 1 : 0);
    }

    /// <summary>A new player comes to the level, and has all that this one had chosen and owned.</summary>
    private static async Task ResetAndSkipToLevel(int globalLevelIndex)
    {
        var kept = new KeptPlayer(State);
        ResetProfile();
        kept.RestoreTestGroups();
        FarmContext.Instance.ConfigsLoader.UnloadAllConfigs();
        Result<bool> download = await AsyncUtils.WaitPromise(ConfigsLoader.DownloadNewestConfigs().Then(State.TryRefreshConfigs));
        if (download.Exception is { } error) Log.TraceException(error);
        using UnsaveGroup group = State.BeginUnsaveGroup(saveAnyways: true);
        SkipLevels(globalLevelIndex);
        kept.Restore(Source);
        if (globalLevelIndex > 0) State.ComicsController.SetComicShown();
    }

    private static void WinNextLevel()
    {
        ProgressController progress = State.ProgressController;
        LevelInfo? level = progress.IsLastRegularLevelWon ? progress.GetNextEndlessLevelInfo() : State.FarmController.GetLevelInfoById(progress.NextLevelId);
        if (level == null || progress.NextLevelId is not { } levelId)
        {
            Log.TraceError(FarmLogTag.Utils, "There is no level left to skip.");
            return;
        }
        using UnsaveGroup group = State.BeginUnsaveGroup(saveAnyways: true);
        if (levelId.IsRegular)
        {
            LearnUpgradesShop(levelId);
            progress.CheatIncTries(levelId);
            State.RateMeController.TryCheatShowAddOnLevel(levelId);
        }
        progress.FinishLevel(levelId, level.TargetInfo.Count, won: true);
        State.UpgradesController.LetNewMachinesJoin();
        State.AdvertisementController.OnLevelFinished(levelId);
    }

    /// <summary>The last level is won by somebody who has played so far: with all boosters, and told of all machines but those that it brings itself.</summary>
    private static void SeeWhatIsNew()
    {
        State.BoostersController.CheckUnlockBoosters();
        State.UpgradesController.SetNeedToShowUnlockedUpgradesShown();
    }

    /// <summary>The lesson belongs to the level that opens the shop. Later it would come at the wrong moment.</summary>
    private static void LearnUpgradesShop(LevelId levelId)
    {
        const string Lesson = ManuallyStartedTutorialNames.FarmUpgradesShop;
        if (State.UpgradesController.IsUpgradesShopUnlockLevel(levelId) && !State.TutorialController.IsTutorialFinished(Lesson))
            State.TutorialController.FinishTutorial(Lesson);
    }
}

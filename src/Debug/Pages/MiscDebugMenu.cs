/*
 * Draws the page of general tools in three columns under the account text: resets and memory on
 * the left, downloads and configs in the middle, crashes and display on the right. Most buttons
 * act at once. The download button has state of its own: a cached answer to whether all farm
 * bundles are there, and the set of names it was worked out from. ShowCurrencyTestButton is
 * static, as the drawable for windows reads it too.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Accounts, a fresh start, downloads, errors on purpose, a clean picture.</summary>
public sealed class MiscDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    /// <summary>
    /// Refilled by FindBundles and then used by the download button.
    /// </summary>
    private readonly HashSet<string> _bundleNames = [];
    /// <summary>
    /// Null means that it has to be checked again.
    /// </summary>
    private bool? _allBundlesDownloaded;
    private string _afCampaign = GameState.Instance.AfCampaignController.AfCampaign;

    public override string Name => "Misc";

    /// <summary>In the settings a button appears that shows how old money turns into new.</summary>
    public static bool ShowCurrencyTestButton { get; private set; }

    private static FarmContext Context => FarmContext.Instance;

    public override void Draw()
    {
        // The text shows a shortened id, but the whole one is copied.
        if (ScopedButton(DescribeAccount(), 0, 0, (12, 2))) Clipboard.Text = GameState.CloudController.UserId;

        if (ScopedButton("Reset Local Progress", 0, 2)) ResetLocalProgress();
        if (ScopedButton("Reset All Progress", 0, 3)) ResetAllProgress();
        if (ScopedButton("Unload unused assets", 0, 4)) Assets.UnloadUnused();
        if (ScopedButton("GC.collect", 0, 5)) GC.Collect();
        if (ScopedButton($"{(ShowCurrencyTestButton ? "Hide" : "Show")} currency test\nbutton in settings", 0, 6)) ShowCurrencyTestButton ^= true;

        DrawDownload();
        if (ScopedButton("Reload configs", 4, 4)) ReloadConfigs();
        if (ScopedButton("Test notification", 4, 5)) GameState.NotificationsController.SendTestNotification();
        if (ScopedGridInputField(ref _afCampaign, "set af_campaign", 4, 6)) SetCampaign();

        if (ScopedButton("Photo mode (30s)", 8, 2)) TakePhotos();
        // Ends the process at once, without running catch or finally blocks.
        if (ScopedButton("Native crash", 8, 3)) Environment.FailFast("This is a test crash, ignore.");
        // This exception and the next are handed to a log without being thrown, so drawing goes
        // on.
        if (ScopedButton("Handled exception\n(Engine)", 8, 4)) EngineConsole.WriteException(new Exception("Test handled exception (Engine)"));
        if (ScopedButton("Handled exception\n(Log)", 8, 5)) Log.TraceException(new Exception("Test handled exception (Log)"), important: true);
        // Really thrown, so it leaves Draw and the controls below are missing from this pass.
        if (ScopedButton("Unhandled exception", 8, 6)) throw new Exception("Test handled exception (Engine)");
        if (ScopedButton(PerformanceOverlayHelper.SwitchText, 8, 7)) PerformanceOverlayHelper.IsOverlayShown ^= true;
        if (PerformanceOverlayHelper.IsOverlayShown) ScopedLabel(DescribeMemory(), 8, 8, (4, 2));
    }

    private static string DescribeMemory()
    {
        // The committed size comes from the last collection and can be below what is allocated
        // now. The larger of both is taken, so the unused part never goes negative: 50 allocated
        // and 40 committed give 50 reserved and 0 unused.
        long allocated = GC.GetTotalMemory(forceFullCollection: false), reserved = Math.Max(allocated, GC.GetGCMemoryInfo().TotalCommittedBytes);
        // Shifting by 20 turns bytes into whole mebibytes: 5,242,880 becomes 5. In the last value
        // the subtraction is done before the shift.
        return $"<b>Memory:</b>\nAllocated: {allocated >> 20}\nReserved: {reserved >> 20}\nUnused Reserved: {reserved - allocated >> 20}";
    }

    private string DescribeAccount()
    {
        CloudController cloud = GameState.CloudController;
        PlayerStateController upload = GameState.StateController;
        string sinceUpload = upload.LastSuccessfulUpdateTime is { } last
            ? $"{Math.Round((Time.Calendar.GetLocalNow().DateTime - last).TotalSeconds)}s" : "never";
        // At most six characters are shown. The Min keeps a shorter id from breaking the range:
        // "abc" gives "abc...".
        string id = cloud.UserId.Length > 0 ? cloud.UserId[..Math.Min(6, cloud.UserId.Length)] + "..." : "none";
        return $"""
            <b>Auth:</b> Logged in: {cloud.IsAuthorizedLoggedIn}, in progress: {cloud.IsAuthorizedLoginInProgress}
            <b>Anon:</b> Logged in: {cloud.IsAnonymousLoggedIn}, in progress: {cloud.IsAnonymousLoginInProgress}
            Upload ip: {upload.IsInProgress}, has result: {upload.HasResult}, since last upload: {sinceUpload}
            ID: {id}
            <i>(tap to copy)</i>
            """;
    }

    private static void ResetLocalProgress()
    {
        CheatHelper.ResetProfile();
        ReloadScene();
    }

    private void ResetAllProgress()
    {
        CheatHelper.ResetMachine();
        GameState.StateController.ResetRemoteState();
        ReloadScene();
    }

    private void SetCampaign()
    {
        // An empty field clears the campaign instead of storing an empty one.
        if (_afCampaign.Length == 0) GameState.AfCampaignController.CheatResetAfCampaign();
        else GameState.AfCampaignController.UpdateAfCampaign(_afCampaign);
    }

    private void TakePhotos()
    {
        // Closes the pages first, so they do not cover the picture again when the debug GUI comes
        // back.
        Hide();
        DebugGuiController.Instance.DisableTemporarily();
    }

    private void DrawDownload()
    {
        if (LoadingContent.Instance.IsDownloading)
        {
            ScopedLabel($"Download all levels\n<i>in progress ({(int)(LoadingContent.Instance.CurProgress * 100)}%)</i>", 4, 3);
            // Forgets the old answer while a download runs, so the bundles are checked anew once
            // it has ended.
            _allBundlesDownloaded = null;
            return;
        }
        // Goes through the bundle names just when the answer is unknown, not on each draw.
        _allBundlesDownloaded ??= FindBundles().All(Context.BundlesLoader.IsBundleDownloaded);
        if (_allBundlesDownloaded.Value)
        {
            ScopedLabel("Download all levels\n<i>All farm bundles downloaded</i>", 4, 3);
        }
        else if (ScopedButton("Download all levels", 4, 3))
        {
            // The names are there because the check above has just filled or earlier filled the
            // set. A copy is handed over, as FindBundles clears and refills its own set.
            LoadingContent.Instance.DownloadBundles(_bundleNames.ToHashSet());
            _allBundlesDownloaded = null;
        }
    }

    /// <summary>Those of all farms and of everybody who eats there.</summary>
    private HashSet<string> FindBundles()
    {
        FarmController farms = GameState.FarmController;
        List<string> names = farms.GetOrderedFarmNames();
        // A bundle belongs to a farm if its name contains the farm's name in lower case or a
        // visitor's name as it stands: "Farm1" looks for "farm1". The comparison minds case. A
        // farm without a visitor list adds just its own name.
        string[] parts = [.. names.Select(static name => name.ToLowerInvariant()), .. names.SelectMany(name => farms.GetVisitors(name) ?? [])];
        _bundleNames.Clear();
        _bundleNames.UnionWith(GameState.BundleController.AllBundleNames.Where(bundle => parts.Any(bundle.Contains)));
        // Returns the shared field itself, so the next call changes what the caller holds.
        return _bundleNames;
    }
}

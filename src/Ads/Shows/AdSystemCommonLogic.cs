namespace Quarnel.AdSystem;

/// <summary>The rules for one kind of ads: whose turn it is, how many are left, and which is next.</summary>
internal abstract class AdSystemCommonLogic<T>(
    AdCommonSettings common, AdSystemSettings settings, AdSystemResourceManager resources, AdSystemRuntimeStateHolder holder) where T : AdCommonConfig
{
    private readonly List<T> _matchingAds = [];

    public abstract AdHistory History { get; }

    /// <summary>Whether an ad could be shown when it was last tried.</summary>
    public abstract Dictionary<AdCommonConfig, bool> AdConfigsState { get; }

    public bool IsInternalAdWatchLimitReached =>
        IsReached(Rules.DailyLimit, History.InternalCurrentDayWatchCount) || IsReached(Rules.WeeklyLimit, History.InternalCurrentWeekWatchCount);

    protected abstract AdCommonRules AdRules { get; }
    protected AdSystemRuntimeStateHolder Holder => holder;
    protected AdSystemResourceManager Resources => resources;
    protected AdCommonSettings Common => common;

    private AdRulesShowSettings Rules => settings.IsPlayerPayerCallback?.Invoke() == true ? AdRules.Paying : AdRules.Normal;

    /// <summary>The ads of others come first each day, then some of theirs between two of our own.</summary>
    public bool ShouldShowAdBasedOnHistory()
    {
        List<DailyHistoryEntry> today = History.CurrentDayEntries;
        int last = today.FindLastIndex(static entry => !entry.IsThirdParty);
        int count = today.Count - 1 - last;
        int target = last >= 0 ? Rules.NextShowCount : AdRules.FirstShowCount;
        bool isDue = count >= target - 1;
        common.Info("Quarnel.AdSystemCommonLogic.ShouldShowNextInterstitial ({0}): shouldShowBasedOnHistory = {1}, isInternalAdWatched = {2}, "
            + "currentThirdPartyCount = {3}, targetThirdPartyCount = {4}", GetType().Name, isDue, last >= 0, count, target);
        return isDue;
    }

    /// <summary>The one of all that can be shown that the player has seen least.</summary>
    /// <param name="useFallbackConfig">Only pictures that came with the game.</param>
    public T? FindMatchingAd(bool useFallbackConfig)
    {
        GetAllMatchingAds(useFallbackConfig);
        T? ad = _matchingAds.MinBy(CountWatched);
        _matchingAds.Clear();
        if (ad != null) common.Info("Quarnel.AdSystemCommonLogic.TryGetMatchingRewardedVideo ({0}): ad found: Id = '{1}'", GetType().Name, ad.Id);
        return ad;
    }

    /// <summary>Gets everything ready to show it. None, after a report, when a file is missing.</summary>
    public Creative? CreateAdUnitFromConfig(T config, string placementName, bool useFallbackConfig)
    {
        string version = (useFallbackConfig ? holder.FallbackConfig : holder.Config).Version;
        StaticAdUnit? picture = LoadPicture(config);
        VideoAdUnit? film = resources.LoadVideo(config.Video);
        AdConfigsState[config] = picture != null || film != null;
        if (picture == null && film == null)
        {
            LogInvalid(config, version);
            return null;
        }
        var app = new AppMetadata(config.AppTitle, config.AppDescription, resources.LoadSprite(config.AppIcon));
        return new Creative(config, placementName, version, new AdUnit(picture, film, new StaticAdUnit(null), app));
    }

    public int CountWatchedToday(T config) => History.CurrentDayEntries.Count(entry => entry.Id == config.Id);

    public void TrackAdWatched(string id, string placementName, bool isThirdParty, bool isOffline)
    {
        common.Info("Quarnel.AdSystemCommonLogic.TrackAdWatched ({0}): isThirdParty = {1}", GetType().Name, isThirdParty);
        History.Add(new DailyHistoryEntry { Id = id, Placement = placementName, IsThirdParty = isThirdParty, IsOffline = isOffline });
    }

    public abstract IReadOnlyList<T> GetAdConfigs(bool useFallbackConfig);

    /// <summary>Whether the files are here.</summary>
    protected abstract bool ValidateAdConfig(T config);

    protected abstract StaticAdUnit? LoadPicture(T config);

    protected abstract void LogInvalid(T config, string version);

    /// <summary>A file that is not named is not missed.</summary>
    protected bool IsReady(string fileName) =>
        fileName.Length == 0 || holder.State.RemoteResourceState.TryGetValue(fileName, out RemoteResourceState? file) && file.Ready;

    private static bool IsReached(int limit, int count) => limit >= 0 && count >= limit;

    // Today's count twice, so that one day brings them all.
    private int CountWatched(T config) => History.CurrentWeekEntries.Count(entry => entry.Id == config.Id) + CountWatchedToday(config);

    private void GetAllMatchingAds(bool useFallbackConfig)
    {
        _matchingAds.Clear();
        foreach (T config in GetAdConfigs(useFallbackConfig))
            if (Matches(config, useFallbackConfig)) _matchingAds.Add(config);
    }

    private bool Matches(T config, bool useFallbackConfig)
    {
        if (settings.IsAppInstalledCallback(config.AppId)) return false;
        if (useFallbackConfig && config.Video.Length > 0)
        {
            common.Info("Quarnel.AdSystemCommonLogic.GetAllMatchingAds ({0}): skip ad '{1}' when image from fallback config is preferred",
                GetType().Name, config.Id);
            return false;
        }
        if (AdConfigsState.TryGetValue(config, out bool isValid) && !isValid)
        {
            common.Info("Quarnel.AdSystemCommonLogic.GetAllMatchingAds ({0}): skip invalid ad '{1}'", GetType().Name, config.Id);
            return false;
        }
        return useFallbackConfig || !holder.State.IsRemoteConfigLoaded || ValidateAdConfig(config);
    }
}

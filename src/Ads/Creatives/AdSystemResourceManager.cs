namespace Quarnel.AdSystem;

/// <summary>Knows where configs and the files of ads are: with the game, on this device or still on a server, from which it fetches them.</summary>
internal sealed partial class AdSystemResourceManager(
    AdCommonSettings common, AdSystemSettings settings, AdSystemDeviceStateManager device, AdSystemRuntimeStateHolder holder)
{
    private const string EmbeddedConfigPath = "AdSystem/adconfig";
    private const int LongestConfig = 1 << 20;

    private AdSystemRuntimeState State => holder.State;

    /// <summary>Empty when there is no server.</summary>
    private string RemoteUrl => settings.IsRemoteAssetDownloadEnabled ? settings.RemoteUrlCallback?.Invoke() ?? "" : "";

    /// <summary>The config that came with the game also stands in for others.</summary>
    public void LoadEmbeddedConfig()
    {
        if (Assets.Resource<TextAsset>(EmbeddedConfigPath) is { } config)
        {
            if (TryApplyConfig(config.Text)) holder.FallbackConfig = holder.Config;
        }
        else if (settings.IsFeatureEnabledCallback()) common.Error("Quarnel.AdSystemResourceManager.LoadEmbeddedConfig: there is no '{0}'", EmbeddedConfigPath);
    }

    public void UpdateTimers(float seconds)
    {
        if (State.DownloadRemoteConfigTimer > 0 && (State.DownloadRemoteConfigTimer -= seconds) <= 0) State.ShouldLoadRemoteConfig = true;
        foreach ((_, RemoteResourceState resource) in State.RemoteResourceState)
            if (resource is { Ready: false, DownloadTimer: > 0 }) resource.DownloadTimer -= seconds;
    }

    /// <summary>The network is back. Everything that is still missing comes after a short while.</summary>
    public void ResumeDownloads()
    {
        float wait = (float)settings.ConnectionRetryInterval.TotalSeconds;
        common.Warning("Quarnel.AdSystem.PerformInternetReachableCheck: internet became reachable, resume download after {0} seconds", wait);
        if (!State.IsRemoteConfigLoaded) LoadConfigAfter(settings.ConnectionRetryInterval);
        foreach ((_, RemoteResourceState resource) in State.RemoteResourceState)
            if (!resource.Ready) resource.DownloadTimer = wait;
    }

    public void TryLoadRemoteConfig()
    {
        if (!State.ShouldLoadRemoteConfig || State.RemoteConfigRequest != null) return;
        if (RemoteUrl is { Length: > 0 } url) LoadRemoteConfig(State, url + "/adconfig.json").Forget(holder.Helper);
        else LoadConfigAfter(settings.RemoteConfigFailRetryInterval);
    }

    public void AbortDownloads()
    {
        State.RemoteConfigRequest?.Abort();
        foreach ((_, RemoteResourceState resource) in State.RemoteResourceState) resource.Request?.Abort();
    }

    private void LoadConfigAfter(TimeSpan time)
    {
        State.ShouldLoadRemoteConfig = false;
        State.DownloadRemoteConfigTimer = (float)time.TotalSeconds;
    }

    private async Task LoadRemoteConfig(AdSystemRuntimeState state, string url)
    {
        common.Info("Quarnel.AdSystemResourceManager.LoadRemoteConfig: start loading remote config from '{0}'", url);
        using var request = new HttpExchange(HttpMethod.Get, url) { LongestAnswer = LongestConfig };
        if (settings.UseETagCaching) request.TrySetHeader("If-None-Match", device.State.ConfigETagHash);
        state.RemoteConfigRequest = request;
        request.Send();
        await Frames.Until(() => request.IsDone);
        if (State != state) return;

        state.RemoteConfigRequest = null;
        bool isTheSame = request.StatusCode == 304 && state.IsRemoteConfigLoaded;
        bool isApplied = !isTheSame && TryApplyRemoteConfig(url, request);
        if (isApplied)
        {
            state.IsRemoteConfigLoaded = true;
            ScheduleResources();
        }
        // A server that has no config is asked as seldom as one that has sent it.
        LoadConfigAfter(isTheSame || isApplied || IsNotFound(request) ? settings.RemoteConfigSuccessRetryInterval : settings.RemoteConfigFailRetryInterval);
    }

    private static bool IsNotFound(HttpExchange request) => request.StatusCode is 403 or 404;

    private bool TryApplyRemoteConfig(string url, HttpExchange request)
    {
        if (IsNotFound(request))
        {
            common.Warning("Quarnel.AdSystemResourceManager.TryApplyRemoteConfig: remote config not found at '{0}'", url);
            return false;
        }
        if (request.Outcome != HttpOutcome.Success)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryApplyRemoteConfig: failed to download remote config from '{0}': isNetworkError = {1}, "
                + "isHttpError = {2}, response code = {3}", url, IsNetworkError(request), IsHttpError(request), request.StatusCode);
            return false;
        }
        if (request.StatusCode == 304) return TryApplyCachedConfig(url);
        common.Info("Quarnel.AdSystemResourceManager.TryApplyRemoteConfig: remote config json downloaded from '{0}' = '{1}'", url, request.Text);
        if (!TryApplyConfig(request.Text)) return false;
        if (settings.UseETagCaching) device.SaveConfigJsonToCache(request.AnswerHeader("ETag") ?? "", request.Text);
        return true;
    }

    private bool TryApplyCachedConfig(string url)
    {
        common.Info("Quarnel.AdSystemResourceManager.TryApplyRemoteConfig: remote config from '{0}' is already cached with ETag hash '{1}'",
            url, device.State.ConfigETagHash);
        if (TryApplyConfig(device.TryGetCachedConfigText())) return true;
        device.ResetCachedConfig();
        return false;
    }

    private bool TryApplyConfig(string json)
    {
        common.Info("Quarnel.AdSystemResourceManager.TryApplyConfig: parse config (json = '{0}')", json);
        try
        {
            AdConfig config = AdConfig.Read(json);
            // A server's words for "not found" are JSON too.
            if (config is { Version: "", Interstitials: [], RewardedVideos: [] }) throw new InvalidDataException("It names neither a version nor an ad.");
            holder.Config = config;
            State.ForgetValidity();
            return true;
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryApplyConfig: failed to parse config (exception = {0}, json = '{1}')", exception, json);
            return false;
        }
    }

    private static bool IsNetworkError(HttpExchange request) => request.Outcome == HttpOutcome.ConnectionError;

    private static bool IsHttpError(HttpExchange request) => request.Outcome == HttpOutcome.ProtocolError;
}

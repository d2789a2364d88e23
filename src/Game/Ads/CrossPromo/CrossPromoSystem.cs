using System.Diagnostics.CodeAnalysis;

namespace Tillory.Ads;

/// <summary>Shows our other games, one after the other, with a pause between them. Whoever gets one while it is shown is owed its reward.</summary>
/// <param name="save">Takes the state as JSON whenever it has changed.</param>
public sealed class CrossPromoSystem(DefsController defs, TimeController time, ProgressController progress, Action<string> save) : ICdnResourcesInfoProvider
{
    /// <summary>It becomes a part of the saved game.</summary>
    private const int LongestConfig = 100_000;

    private static readonly string[] PictureNames = ["window", "button", "title", "close", "timer"];

    private CrossPromoSystemState _state = new();
    private PromoConfig _config = new();
    private CdnResourcesManager? _pictures;
    private CdnResourcesIntervalDownloader? _configDownload;

    /// <summary>Ends the promotion first when its time is over or the player has the game.</summary>
    public PublicPromoInfo CurrentPromo
    {
        get
        {
            TryEndCurrentPromo();
            return IsActive ? GetPublicInfo(GetPromo(_state.CurrentPromoId)) : default;
        }
    }

    /// <summary>The first game that the player is owed a reward for.</summary>
    public PublicPromoInfo PendingPromo =>
        IsActive ? GetPublicInfo(_state.PendingRewardPromoIds.Select(GetPromo).FirstOrDefault(static promo => promo != null)) : default;

    public IEnumerable<string> PromoProjects => _config.Promos.Select(static promo => promo.PromoProject);

    [MemberNotNullWhen(true, nameof(_pictures))]
    private bool IsActive => _pictures != null && defs.GetFeature(FeatureNames.CrossPromo);

    public void Start(string savedState)
    {
        if (!defs.GetFeature(FeatureNames.CrossPromo)) return;
        _state = Parse<CrossPromoSystemState>(savedState) ?? new CrossPromoSystemState();
        _pictures = new CdnResourcesManager(this, new CdnResourcesExternalSettings
        {
            ResourceNames = PictureNames,
            BaseResourcesDownloadUrlGetter = static () => NetUtils.GetConfigsUrl("cross_promo"),
            RemoteResourcePathFormat = "{0}/{1}_{2}.png",
            EmbeddedResourcePathFormat = "CrossPromo/{0}",
            CachedResourcePathFormat = "{0}/CrossPromo/Cache/{1}",
            RestartDownloadsForReadyResourcePacks = true,
        });
        UseConfig(Parse<PromoConfig>(_state.LastConfigText)
            ?? Parse<PromoConfig>(Assets.Resource<TextAsset>("CrossPromo/crosspromoconfig")?.Text) ?? new PromoConfig());
        if (NetUtils.GetConfigsUrl("cross_promo") is not { Length: > 0 } address) return;
        _configDownload = new CdnResourcesIntervalDownloader(static (_, _) => { });
        _configDownload.AddRepeatingDownloadRequest(address + "/crosspromoconfig.json", DownloadIntervalSet.Default,
            result => Task.FromResult(TakeConfig(result)));
    }

    public void Stop()
    {
        _configDownload?.Deinit();
        _pictures?.Deinit();
        _pictures = null;
    }

    public IReadOnlyList<string> GetResourcePackIds() => [.. _config.Promos.Select(static promo => promo.PromoId)];

    /// <summary>Begins with the next game that fits the player, unless one is shown or the pause is not over.</summary>
    public void RequestPromoStart()
    {
        if (!IsActive || _state.CurrentPromoId.Length > 0 || !time.IsAvailable || time.InterpolatedTime < _state.NextPromoTimeStart) return;
        if (FindNextPromo() is not { } promo) return;
        _state.CurrentPromoId = promo.PromoId;
        _state.CurrentPromoTimeEnd = time.InterpolatedTime + promo.GetDuration();
        _state.NextPromoTimeStart = DateTime.MinValue;
        Save();
        EventManager.Fire<IAnalyticsEvent>(new CrossPromoEvent("promo_button_enabled",
            ("promo_project", promo.PromoProject), ("promo_id", promo.PromoId), ("reward_enabled", promo.Reward.Length > 0)));
    }

    public void TryEndCurrentPromo()
    {
        if (!IsActive || _state.CurrentPromoId.Length == 0) return;
        PromoInfo? promo = GetPromo(_state.CurrentPromoId);
        bool isInstalled = promo != null && IsAppInstalled(promo.PromoProject);
        if (promo != null && !isInstalled && time.InterpolatedTime < _state.CurrentPromoTimeEnd) return;
        if (isInstalled && !_state.PendingRewardPromoIds.Contains(_state.CurrentPromoId)) _state.PendingRewardPromoIds.Add(_state.CurrentPromoId);
        _state.LastPromoId = _state.CurrentPromoId;
        _state.CurrentPromoId = "";
        _state.CurrentPromoTimeEnd = DateTime.MinValue;
        _state.NextPromoTimeStart = time.InterpolatedTime + (promo?.GetTimeoutToNextPromo() ?? TimeSpan.Zero);
        Save();
    }

    /// <summary>Takes the player to the game's page. A desktop cannot tell whether it gets installed, so there the visit counts.</summary>
    public void ApplyPromo()
    {
        if (!IsActive || !InternetConnection.IsAvailable || GetPromo(_state.CurrentPromoId) is not { } promo || !Links.OpenPage(promo.AppsFlyerUrl)) return;
        if (!PlatformDetector.IsMobileRuntimePlatform()) ForceCountAppAsInstalled(promo.PromoProject);
        TryEndCurrentPromo();
    }

    /// <summary>The player has the reward.</summary>
    public void ApplyReward(string promoId)
    {
        if (!IsActive) return;
        _state.PendingRewardPromoIds.Remove(promoId);
        _state.RewardedPromoHistory.Add(promoId);
        Save();
    }

    public bool IsAppInstalled(string appId) => IsFakeAppInstalled(appId) || AppDetect.IsAppInstalled(appId, force: true);

    /// <summary>The app only counts as installed: its page was visited, or a maker wants it so.</summary>
    public bool IsFakeAppInstalled(string appId) => _state.InstalledApps.Contains(appId);

    /// <summary>Is saved with the next change.</summary>
    public void ForceCountAppAsInstalled(string appId)
    {
        if (!IsFakeAppInstalled(appId)) _state.InstalledApps.Add(appId);
    }

    /// <inheritdoc cref="ForceCountAppAsInstalled"/>
    public void RemoveForceInstallationStatus(string appId) => _state.InstalledApps.Remove(appId);

    private static T? Parse<T>(string? json) where T : class =>
        !string.IsNullOrEmpty(json) && JsonUtils.Serializer.TryParse(json, out T? result) ? result : null;

    private PromoInfo? GetPromo(string id) => _config.Promos.Find(promo => promo.PromoId == id);

    private PublicPromoInfo GetPublicInfo(PromoInfo? promo) => promo == null ? default
        : new PublicPromoInfo(promo.PromoId, promo.PromoProject, promo.Reward, _state.CurrentPromoTimeEnd,
            _pictures?.GetResourcePack(promo.PromoId)?.Resources);

    /// <summary>Goes round the config, from the one after the last.</summary>
    private PromoInfo? FindNextPromo()
    {
        int start = _config.Promos.FindIndex(promo => promo.PromoId == _state.LastPromoId) + 1;
        foreach (PromoInfo promo in _config.Promos.Skip(start).Concat(_config.Promos.Take(start)))
        {
            if (CanShowPromo(promo) && _pictures!.IsResourcePackReady(promo.PromoId)) return promo;
            if (IsAppInstalled(promo.PromoProject) && !WasTried(promo)) TellSkipped(promo);
        }
        return null;
    }

    private bool CanShowPromo(PromoInfo promo) =>
        promo.Platforms.Contains(PlatformDetector.GetPlatform().ConvertToString()) && progress.NextRegularLevelId.GlobalIndex >= promo.MinLevel
        && !IsAppInstalled(promo.PromoProject) && !WasTried(promo);

    private bool WasTried(PromoInfo promo) =>
        _state.PendingRewardPromoIds.Contains(promo.PromoId) || _state.RewardedPromoHistory.Contains(promo.PromoId);

    private void TellSkipped(PromoInfo promo)
    {
        if (_state.SkippedPromoHistory.Contains(promo.PromoId)) return;
        EventManager.Fire<IAnalyticsEvent>(new CrossPromoEvent("promo_skipped", ("game", promo.PromoProject), ("reason", "AppAlreadyInstalled")));
        _state.SkippedPromoHistory.Add(promo.PromoId);
        Save();
    }

    private DownloadProcessingStatus TakeConfig(DownloadResult result)
    {
        string text = result.Request.Text;
        if (text.Length > LongestConfig || Parse<PromoConfig>(text) is not { } config) return DownloadProcessingStatus.Fail;
        _state.LastConfigText = text;
        UseConfig(config);
        // Nobody knows any more what was promised for these.
        _state.PendingRewardPromoIds.RemoveAll(id => GetPromo(id) == null);
        Save();
        return DownloadProcessingStatus.Success;
    }

    private void UseConfig(PromoConfig config)
    {
        config.Promos.RemoveAll(static promo => promo is null);
        _config = config;
        _pictures!.RefreshResourcesDownloads();
    }

    private void Save()
    {
        if (IsActive) save(JsonUtils.Serializer.ToJson(_state, replaceTypePropertyName: false));
    }
}

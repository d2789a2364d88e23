namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed record AdNetworkAppMetadata(string Title, string Description, Creative Icon, string RedirectUrl, string CustomCreativeId);

/// <summary>Finds out which app an ad of the exchange is for. A list that does not know the ad is fetched anew once.</summary>
internal sealed class MetadataHandler(
    AdCommonSettings common, AdNetworkSettings settings, CdnConfigurator cdn, Fetch fetch, CacheStateManager files, LocalizationManager localization)
{
    private static readonly Dictionary<string, string> NoTexts = [];

    private AppMetadataConfigHolder? _config;

    /// <summary>The app, or why there is none.</summary>
    public async Task<(AdNetworkAppMetadata? App, CloseReason Reason)> TryLoadMetadata(Bid bid, RequestTimer timer)
    {
        if (TryGetCreative(bid) is not { } creative)
        {
            if (await TryLoadConfig(timer) is var reason and not CloseReason.Unknown) return (null, reason);
            if (TryGetCreative(bid) is not { } found)
            {
                common.Warning("Quarnel.MetadataHandler.TryGetCreative: companyId = '{0}', creativeId = '{1}', creative still not found", bid.cid, bid.adid);
                return (null, CloseReason.Error_NoMetadataCreativeFound);
            }
            creative = found;
        }
        if (!_config!.Apps!.TryGetValue(creative.AppId, out AppMetadataConfig? app)) return (null, CloseReason.Error_NoMetadataAppFound);
        string iconUrl = $"{cdn.BaseUrl}/{app.AppIcon}";
        if (await files.LoadPicture(CachedFileType.Icon, iconUrl, timer) is { } icon)
        {
            return (new AdNetworkAppMetadata(
                localization.GetLocalizedValueFrom(app.LocalizedAppTitles ?? NoTexts, app.AppName),
                localization.GetLocalizedValueFrom(app.LocalizedAppDescriptions ?? NoTexts, app.AppDescription),
                icon, app.RedirectUrl, creative.CustomCreativeId), CloseReason.Unknown);
        }
        common.Error("Quarnel.MetadataHandler.TryLoadIcon: failed to load texture from '{0}'", Links.WithoutQuery(iconUrl));
        return (null, CloseReason.Error_AppIconRequestError);
    }

    private AdCreativeConfig? TryGetCreative(Bid bid) =>
        _config?.Creatives!.FirstOrDefault(creative => creative.CompanyId == bid.cid && creative.CreativeId == bid.adid);

    private async Task<CloseReason> TryLoadConfig(RequestTimer timer)
    {
        FetchAnswer answer = await fetch.Ask(
            new FetchRequest(cdn.BaseUrl + "/appMetadata.json", timer.Limit(settings.WebRequestTimeOut)) { Measure = (timer, RequestTimer.AppMetadata) });
        if (answer.IsProtocolError)
        {
            common.Warning("Quarnel.MetadataHandler.HandleRequestResult: result = protocol error, responseCode = {0}, text = '{1}'",
                answer.StatusCode, answer.Size);
            return CloseReason.Error_MetadataRequestError;
        }
        if (!answer.IsSuccess)
        {
            common.Error("Quarnel.MetadataHandler.HandleRequestResult: error (connection? {0})", answer.Outcome == HttpOutcome.ConnectionError);
            return CloseReason.Error_MetadataRequestError;
        }
        try
        {
            AppMetadataConfigHolder config = NetworkJson.Read<AppMetadataConfigHolder>(answer.Text);
            if (config is { Apps: not null, Creatives: not null })
            {
                _config = config;
                return CloseReason.Unknown;
            }
            common.Error("Quarnel.MetadataHandler.TryLoadConfig: invalid config json = '{0}'", answer.Size);
        }
        catch (Exception exception)
        {
            common.Info("Quarnel.MetadataHandler.TryLoadConfig: parse config from json failed = '{0}', exception = {1}", answer.Size, exception.Message);
            common.LogExceptionCallback(exception);
        }
        return CloseReason.Error_InvalidMetadata;
    }
}

namespace QN.Configs;

/// <summary>Fetches config packs from the content servers, and only those that changed since the last time.</summary>
public sealed class CdnConfigPackLoader<TPack>(ConfigsSettings<TPack> settings, ConfigsUtils<TPack> utils,
    CdnRequest cdnRequest, string[]? cdnOverride, bool cdnConfigsIsActive)
    : IConfigPackLoader<TPack> where TPack : notnull
{
    private readonly Dictionary<string, string?> _availableETags = [];

    public Promise DownloadConfigPacks(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack)
    {
        string link = utils.GetConfigsPackLink(pack);
        if (!cdnConfigsIsActive)
        {
            task.PrepareForFinish(false, link);
            return Promise.Resolved();
        }
        // "Not modified" is only an answer for somebody who still has what the last download brought.
        string? etag = IsCurrent(state, pack) ? _availableETags.GetValueOrDefault(link) : null;
        return cdnRequest.Get(link, true, request => string.IsNullOrEmpty(etag) ? request : request.AddIfNoneMatch(etag), cdnOverride)
            .Then(response => OnDownloadFinished(state, task, pack, link, response));
    }

    private static bool IsCurrent(ConfigsLoaderState<TPack> state, TPack pack) => state.LatestSuccess && state.IsDownloaded(pack);

    private void OnDownloadFinished(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack, string link, WebResponse response)
    {
        if (response.IsNotModified && IsCurrent(state, pack))
        {
            task.PrepareForFinish(true, response.Url);
        }
        else if (response.IsSuccess && !response.IsNotModified)
        {
            if (settings.EnableETagChangedCheck) _availableETags[link] = response.ETag;
            task.ArchiveReady(response.Data, response.Url);
        }
        else if (response.IsNotFound || response.IsForbidden)
        {
            task.PrepareForFinish(false, response.Url);
        }
        else
        {
            Log.TraceErrorFormat(LogTag.Configs, "ConfigsLoader: Downloading configs pack error: {0} ({1})", response.StatusCode, response);
            task.DownloadFailed(response.Url);
        }
    }
}

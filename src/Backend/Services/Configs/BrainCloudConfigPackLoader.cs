/*
 * Brings config packs to their tasks from zip files in a backend folder that is named after the
 * client version and platform. DownloadConfigPacks waits for the login, then for the list of
 * files, and compares the version of the pack's file with the one noted in the loader state.
 * Depending on that it downloads the zip or finishes the task without it. The list and the request
 * for it are shared by all packs of this loader.
 */
using QN.BrainCloudSupport.Dto;
using QN.Configs;

namespace QN.BrainCloudSupport.Configs;

/// <summary>Fetches config packs from the backend's files instead of the content servers. One look at the list of files serves all packs for a while.</summary>
public sealed class BrainCloudConfigPackLoader<TPack> : IConfigPackLoader<TPack> where TPack : notnull
{
    private static readonly TimeSpan DefaultMetadataRequestInterval = TimeSpan.FromMinutes(5);

    private readonly ApiCallRunner _api;
    private readonly WebRequestManager _requestManager;
    private readonly string _folder;
    private readonly Func<Promise> _loginHandler;
    private readonly TimeSpan _metadataRequestInterval;
    private Promise? _metadataRequest;
    private DirectoryData? _metadata;
    private double _lastMetadataRequestTime = double.MinValue;

    /// <param name="loginHandler">Resolves when the backend may be asked.</param>
    /// <param name="metadataRequestInterval">How long a list of files counts. Zero for the usual time.</param>
    public BrainCloudConfigPackLoader(
        IJsonSerializer serializer, WebRequestManager requestManager, ConfigsUtils<TPack> utils, VersionInfo version, Func<Promise> loginHandler,
        TimeSpan metadataRequestInterval)
    {
        _api = new ApiCallRunner(serializer);
        _requestManager = requestManager;
        // Version "1.20" with the platform prefix "Android" would give "configs_1_20_android".
        _folder = $"configs_{version.ClientShortVerString.Replace('.', '_')}_{utils.PlatformPrefix}".ToLowerInvariant();
        _loginHandler = loginHandler;
        _metadataRequestInterval = metadataRequestInterval == TimeSpan.Zero ? DefaultMetadataRequestInterval : metadataRequestInterval;
    }

    /// <summary>
    /// An exception from the login, the list or the processing ends in the one handler below, so
    /// the task learns of the failure whichever step it was.
    /// </summary>
    public Promise DownloadConfigPacks(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack) =>
        _loginHandler().Then(TryRequestMetadata).Then(() => ProcessConfigPackDownload(state, task, pack)).OnError(exception =>
        {
            Log.TraceException(exception);
            task.DownloadFailed("");
        });

    private Promise TryRequestMetadata()
    {
        // A pending request is never dropped, however old. With the usual 300 seconds, a list that
        // came at 100 is used up to and including 400, and the next pack after that asks again.
        if (_metadataRequest is { IsPending: false } && _lastMetadataRequestTime + _metadataRequestInterval.TotalSeconds < Time.Real) _metadataRequest = null;
        // Packs that ask while a request is pending share it, so the backend is asked once for all
        // of them.
        if (_metadataRequest != null) return _metadataRequest;
        Promise request = _api.Get<DirectoryData>("BrainCloudGlobalFile", "GetGlobalFileList", new { folderPath = _folder, recurse = false }).Then(data =>
        {
            _metadata = data;
            _lastMetadataRequestTime = Time.Real;
        });
        // Stored before the error handler is attached: if that handler ran at once, a later
        // assignment would undo its reset to null.
        _metadataRequest = request;
        return request.OnError(exception =>
        {
            Log.TraceException(exception);
            // Without this the failed request would be handed to later packs. A list from an
            // earlier request stays in _metadata.
            _metadataRequest = null;
        });
    }

    private Promise ProcessConfigPackDownload(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack)
    {
        // The name is looked up in lower case: a pack "Levels" is sought as "levels.zip".
        FileData? file = _metadata?.fileList!.files!.GetValueOrDefault($"{pack}.zip".ToLowerInvariant());
        // Any difference in version leads to a download, a lower number too. What remains is
        // either a file already held in this version, which finishes as cached, or no file at all,
        // which does not.
        if (file != null && file.version != state.DownloadedConfigPackVersions.GetValueOrDefault(pack)) return DownloadConfigPack(state, task, pack, file);
        task.PrepareForFinish(fromCache: file != null, file?.url ?? "");
        return Promise.Resolved();
    }

    private Promise DownloadConfigPack(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack, FileData file)
    {
        var answer = new Promise<WebResponse>();
        _requestManager.Get(file.url, answer.Resolve);
        return answer.Then(response =>
        {
            if (response.IsSuccess)
            {
                task.ArchiveReady(response.Data, file.url);
                // Noted only after the task took the archive. If ArchiveReady throws, the old
                // version stays and the pack is downloaded again next time.
                state.DownloadedConfigPackVersions[pack] = file.version;
            }
            else
            {
                // A failed response throws nothing, so the handler in DownloadConfigPacks does not
                // report it to the task a second time.
                Log.TraceErrorFormat(LogTag.BrainCloud, "{0}.{1}: '{2}' failure: {3}",
                    nameof(BrainCloudConfigPackLoader<TPack>), nameof(DownloadConfigPack), file.url, response.DataAsText);
                task.DownloadFailed(file.url);
            }
        });
    }
}

namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>Downloads the images of packs into the cache folder, until each of them is there and can be shown.</summary>
internal sealed class CdnResourcesDownloadManager(CdnResourcesExternalSettings settings, SpriteFileSystemResourceLoader loader)
{
    private const string TemporaryEnding = ".tmp";

    private readonly ClassLog _log = new(settings.LogCallback, nameof(CdnResourcesDownloadManager));
    private readonly CdnResourcesIntervalDownloader _downloader = new(settings.LogCallback);

    public void AddResourcesDownload(string packId)
    {
        string baseUrl = settings.BaseResourcesDownloadUrlGetter();
        if (baseUrl.Length == 0) return;
        foreach (string name in settings.ResourceNames.Concat(settings.OptionalResourceNames))
        {
            string path = settings.GetCachedPath(packId, name);
            _downloader.AddRepeatingDownloadRequest(settings.GetUrl(baseUrl, packId, name), settings.ResourcesDownloadIntervalSet,
                result => TryParseResponse(result, path), path + TemporaryEnding, () => !File.Exists(path));
        }
    }

    public void StopAllCurrentDownloads() => _downloader.DropAllCurrentDownloads();

    public void Deinit() => _downloader.Deinit();

    private async Task<DownloadProcessingStatus> TryParseResponse(DownloadResult result, string path) =>
        await TryApplyRemoteResourceToFile(result.Request, result.ResultFilePath!, path) ? DownloadProcessingStatus.Success : DownloadProcessingStatus.Fail;

    // Only an image that can be shown takes its place in the cache: whatever lies there is not downloaded again.
    private async Task<bool> TryApplyRemoteResourceToFile(HttpExchange request, string tmpPath, string path)
    {
        if (request.Received == 0)
        {
            _log.Error($"invalid download size, downloadedBytes = 0, url = '{request.Url}', responseCode = {request.StatusCode}");
            return false;
        }
        // Without a length nobody can tell whether the image is whole.
        if (request.Announced < 0)
        {
            _log.Error($"invalid 'Content-Length', value is '{request.AnswerHeader("Content-Length")}', "
                + $"url = '{request.Url}', responseCode = {request.StatusCode}");
            return false;
        }
        _log.Trace($"remote resource downloaded from '{request.Url}', downloadedBytes = {request.Received}, contentLength = {request.Announced}");
        if (!await loader.Check(tmpPath)) return false;
        try
        {
            File.Move(tmpPath, path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _log.Error($"failed to move resource from '{tmpPath}' to '{path}': {error.Message}");
            return false;
        }
        _log.Trace($"remote resource successfully moved from '{tmpPath}' to '{path}'");
        return true;
    }
}

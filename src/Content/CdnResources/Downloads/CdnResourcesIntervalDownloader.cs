namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>Downloads addresses again and again, each at an interval that depends on how the last attempt went.</summary>
public sealed class CdnResourcesIntervalDownloader
{
    private const float UpdateTimeInterval = 0.5f;

    private readonly Dictionary<string, DownloadState> _downloads = [];
    private readonly IntervalAsyncUpdater _updater;
    private readonly ClassLog _log;

    public CdnResourcesIntervalDownloader(LogCallback logCallback)
    {
        _log = new ClassLog(logCallback, nameof(CdnResourcesIntervalDownloader));
        _updater = new IntervalAsyncUpdater(Update, UpdateTimeInterval);
        _updater.Start();
    }

    /// <summary>The first attempt comes with the next tick. An address that is known keeps its countdown and its file and takes the rest anew.</summary>
    /// <param name="parseResponse">Takes a successful answer and says whether it was any good.</param>
    /// <param name="resultFilePath">Where the body goes; null keeps it in memory.</param>
    /// <param name="needToStart">Asked before each attempt whether the download is still wanted.</param>
    public void AddRepeatingDownloadRequest(string url, DownloadIntervalSet interval, Func<DownloadResult, Task<DownloadProcessingStatus>> parseResponse,
        string? resultFilePath = null, Func<bool>? needToStart = null)
    {
        if (_downloads.TryGetValue(url, out DownloadState? known) && !known.IsCancelled)
        {
            known.Interval = interval;
            known.ParseResponseCallback = parseResponse;
            known.NeedToStartDownloadChecker = needToStart;
            return;
        }
        _downloads[url] = new DownloadState(url, resultFilePath)
        {
            Interval = interval,
            ParseResponseCallback = parseResponse,
            NeedToStartDownloadChecker = needToStart,
            // A dropped request may still hold the file.
            ActiveRequest = known?.ActiveRequest ?? Task.CompletedTask,
        };
    }

    /// <summary>Ends the requests under way; nobody hears of them any more.</summary>
    public void DropAllCurrentDownloads()
    {
        foreach (DownloadState download in _downloads.Values) download.Cancel();
    }

    public void Deinit()
    {
        _updater.Stop();
        DropAllCurrentDownloads();
    }

    private void Update()
    {
        foreach (DownloadState download in _downloads.Values)
        {
            if (download.IsCancelled) continue;
            download.LeftTimeUntilNextRequest -= UpdateTimeInterval;
            if (download.LeftTimeUntilNextRequest < 0) TryRequest(download);
        }
    }

    // An attempt that is not made now is due again with the next tick.
    private void TryRequest(DownloadState download)
    {
        bool isWanted = download.NeedToStartDownloadChecker?.Invoke() ?? true;
        if (!isWanted || !download.ActiveRequest.IsCompleted || !SystemInfo.MayReach(download.Url)) return;
        download.ActiveRequest = TryDownloadResource(download);
        download.ActiveRequest.Forget(this);
    }

    private async Task TryDownloadResource(DownloadState download)
    {
        _log.Trace($"Resource request started. URL: {download.Url}");
        using var request = new HttpExchange(System.Net.Http.HttpMethod.Get, download.Url) { SaveTo = download.ResultFilePath };
        download.Request = request;
        request.Send();
        await Frames.Until(() => request.IsDone);
        _log.Trace($"Resource request finished. URL: {download.Url}");
        if (download.IsCancelled)
        {
            _log.Trace("Resource parsing dropped. Reason: request cancelled");
            return;
        }
        DownloadProcessingStatus status = TryParseHeader(download.Url, request);
        download.ResetDownloadTimer(status);
        if (status == DownloadProcessingStatus.Success)
            download.ResetDownloadTimer(await download.ParseResponseCallback(new DownloadResult(request, download.ResultFilePath)));
    }

    private DownloadProcessingStatus TryParseHeader(string url, HttpExchange request)
    {
        if (request.Outcome == HttpOutcome.Success) return DownloadProcessingStatus.Success;
        if (request.StatusCode is 403 or 404)
            _log.Warning($"resource not found at '{url}'");
        else
            _log.Error($"failed to download resource from '{url}': isNetworkError: {request.Outcome == HttpOutcome.ConnectionError}, "
                + $"isHttpError: {request.Outcome == HttpOutcome.ProtocolError}, response code: {request.StatusCode}");
        return DownloadProcessingStatus.Fail;
    }
}

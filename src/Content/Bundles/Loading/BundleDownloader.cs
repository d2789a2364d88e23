namespace QN.Bundles.AssetBundles;

/// <summary>
/// Brings a bundle from the server into the cache of this device: from the first address that has it whole, and the whole list again if none has.
/// When one of them has another file, the manifest that told of this one is out of date, and nobody is asked again.
/// </summary>
internal sealed class BundleDownloader(AssetBundleLoaderSettings settings, ICdnUtility cdnUtility)
{
    /// <summary>By the file that each brings.</summary>
    private readonly Dictionary<string, Running> _running = [];

    public bool IsBusy => _running.Count > 0;

    /// <summary>The base address of this place in the list, or an empty text.</summary>
    public string GetRelativeCdn(int index) =>
        settings.CdnOverride is { } cdns ? cdnUtility.GetCustomCdn(index, cdns) : cdnUtility.GetBaseCdn(index);

    /// <summary>Whoever wants the same file at the same time shares its download.</summary>
    /// <param name="onProgress">Hears how much is there, from 0 to 1; 0 again for each new request.</param>
    public async Promise Download(AssetBundleInfo info, string relativeUrl, Action<float> onProgress)
    {
        string file = BundleCache.PathOf(info.Name, info.Hash);
        if (_running.TryGetValue(file, out Running? running))
        {
            running.OnProgress += onProgress;
        }
        else
        {
            _running[file] = running = new Running { OnProgress = onProgress };
            running.End = Bring(info, relativeUrl, progress => running.OnProgress(progress));
            running.End.WhenSettled(() => _running.Remove(file));
        }
        await running.End;
    }

    private async Promise Bring(AssetBundleInfo info, string relativeUrl, Action<float> onProgress)
    {
        int index = 0, attempt = 0;
        bool isOther = false;
        while (true)
        {
            string baseUrl = GetRelativeCdn(index), file = BundleCache.PathOf(info.Name, info.Hash) + ".tmp";
            using var request = new HttpExchange(System.Net.Http.HttpMethod.Get, cdnUtility.GetUrlFromCache(baseUrl, relativeUrl))
            {
                SaveTo = file,
                LongestAnswer = (long)Math.Min(info.Size, long.MaxValue),
                AcceptsCertificate = settings.AcceptsCertificate,
            };
            request.Send();
            bool endedInTime = await EndsInTime(request, received => onProgress(Math.Min(1, (float)received / info.Size)));
            if (request.Outcome == HttpOutcome.Success && await Frames.InBackground(() => BundleCache.Keep(file, info.Name, info.Hash))) return;
            isOther |= request.Outcome == HttpOutcome.Success || request.Outcome == HttpOutcome.DataError && request.Received > request.LongestAnswer;
            if (GetRelativeCdn(index + 1).Length > 0)
            {
                index++;
            }
            else if (isOther)
            {
                throw Log.TraceException(new BundleIncorrectException(info.Name));
            }
            else if (endedInTime && attempt < settings.RetryAttempts)
            {
                index = 0;
                attempt++;
            }
            else
            {
                throw new BundleRequestException(baseUrl, relativeUrl, info.Name, request);
            }
        }
    }

    /// <summary>Waits for the end of a request. False when nothing arrived for too long and it was ended from here.</summary>
    private async Promise<bool> EndsInTime(HttpExchange request, Action<long> onReceived)
    {
        long received = 0;
        double lastProgressTime = Time.Now;
        onReceived(received);
        while (!request.IsDone)
        {
            if (request.Received != received)
            {
                received = request.Received;
                lastProgressTime = Time.Now;
                onReceived(received);
            }
            else if (Time.Now - lastProgressTime > settings.DownloadTimeout)
            {
                request.Abort();
                await Frames.Until(() => request.IsDone);
                return false;
            }
            await Frames.Next();
        }
        return true;
    }

    private sealed class Running
    {
        public required Action<float> OnProgress { get; set; }
        public Promise End { get; set; } = Promise.Resolved();
    }
}

namespace Tillory.Service.Loading;

/// <summary>Downloads a set of bundles while the game goes on, apart from any change of scene.</summary>
public sealed class LoadingContent : SingleInstance<LoadingContent>
{
    private readonly BatchBundlesLoader<BundleTag> _batchBundlesLoader = new(FarmContext.Instance.BundlesLoader, FarmContext.Instance.SpaceResolver);
    private float _progress;

    public EventBus<float> OnCurProgressChanged { get; } = new();

    /// <summary>Null while nothing is downloaded.</summary>
    public Promise? CurPromise { get; private set; }

    public bool IsDownloading => CurPromise != null;

    public float CurProgress => IsDownloading ? _progress : 1;

    public Promise DownloadBundles(IReadOnlySet<string> bundleNames)
    {
        if (IsDownloading) return Promise.Rejected(new InvalidOperationException("LoadingContent: Can't download content – another download isn't finished"));
        if (bundleNames.Count == 0) return Promise.Rejected(new ArgumentException("LoadingContent: can't download content – bundleNames is null or empty"));
        Promise promise = _batchBundlesLoader.Download(bundleNames);
        CurPromise = promise;
        _progress = 0;
        EventManager.Subscribe<Loading_BundleProgressChange>(this, OnLoadingBundleProgressChanged);
        promise.OnError(Log.TracePromiseException).Recover(static _ => { }).Then(ResetState);
        return promise;
    }

    public void ResetState()
    {
        CurPromise = null;
        EventManager.Unsubscribe<Loading_BundleProgressChange>(OnLoadingBundleProgressChanged);
    }

    private void OnLoadingBundleProgressChanged(Loading_BundleProgressChange change)
    {
        _progress = _batchBundlesLoader.UpdateProgress(change);
        OnCurProgressChanged.Fire(CurProgress);
    }
}

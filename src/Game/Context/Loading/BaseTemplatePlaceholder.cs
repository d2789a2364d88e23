namespace Tillory.Ui;

/// <summary>
/// Stands in a scene for a piece that is rarely needed, and makes it when somebody first asks for it. It never starts a download: without its bundle
/// there is no piece for now.
/// </summary>
public abstract class BaseTemplatePlaceholder<T> : GameComponent where T : Component
{
    // As long as somebody holds it, the bundle stays.
    private IBundleWrapper? _bundle;

    public required string AssetBundleName { get; init; }
    [AssetName<Template>] public required string AssetName { get; init; }
    public required Node AssetParent { get; init; }

    /// <summary>Null until it was made, and again when it is gone.</summary>
    public T? Asset { get => field.Alive(); private set; }

    public async Task<T?> EnsureAsset(CancellationToken cancel = default)
    {
        if (Asset is { } made) return made;
        IBundlesLoader<BundleTag> loader = FarmContext.Instance.BundlesLoader;
        try
        {
            if (!loader.IsBundleDownloaded(AssetBundleName))
                throw new AssetBundleNotReadyException($"Bundle '{AssetBundleName}' for asset '{AssetName}' not downloaded");
            Promise<IBundleWrapper> bundle = loader.DownloadBundle(AssetBundleName);
            // Whoever has left does not wait for it.
            await Frames.Until(() => !bundle.IsPending || cancel.IsCancellationRequested);
            // Somebody else may have asked at the same time.
            if (Asset == null && !cancel.IsCancellationRequested && AssetParent.IsAlive())
                Asset = (_bundle = bundle.Value).LoadAsset<Template>(AssetName)!.Create<T>(AssetParent);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        return Asset;
    }
}

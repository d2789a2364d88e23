namespace QN.Bundles.AssetBundles;

/// <summary>
/// The loader that the game uses: it brings every bundle together with all that it needs, and keeps those alive as long as the bundle's handle.
/// What bundles need is told by a table that the content builder puts into a bundle of its own.
/// </summary>
public sealed class DependentAssetBundleLoader<TBundleTag>(AssetBundleLoader<TBundleTag> bundleLoader, IBundleInfoProvider<TBundleTag> infoProvider)
    : IBundlesLoader<TBundleTag> where TBundleTag : notnull
{
    private readonly AssetBundleDependencyCache _cache = new();
    private readonly Dictionary<(BundlesType, BundlesSource), Promise<BundleTable>> _manifests = [];

    public BundlesType BundlesType
    {
        get => bundleLoader.BundlesType;
        set => bundleLoader.BundlesType = value;
    }

    public Promise WaitBundlesInfo() => bundleLoader.WaitBundlesInfo();

    public async Promise<IBundleWrapper> DownloadBundle(string bundleName, DownloadingBundleOpts options = default)
    {
        IReadOnlyList<IBundleWrapper> dependencies = await PreloadDependencies([bundleName], options);
        IBundleWrapper wrapper = await bundleLoader.DownloadBundle(bundleName, options);
        wrapper.CustomHandle = dependencies;
        return wrapper;
    }

    public async Promise DownloadTag(TBundleTag tag, DownloadingTagOpts options = default)
    {
        await PreloadDependencies(infoProvider.GetBundlesForTag(tag), DownloadingBundleOpts.FromTagOpts(options));
        await bundleLoader.DownloadTag(tag, options);
    }

    public async Promise DownloadTags(IReadOnlyList<TBundleTag> tags, DownloadingTagOpts options = default)
    {
        await PreloadDependencies([.. tags.SelectMany(infoProvider.GetBundlesForTag)], DownloadingBundleOpts.FromTagOpts(options));
        await bundleLoader.DownloadTags(tags, options);
    }

    public void UnloadBundle(string bundleName) => bundleLoader.UnloadBundle(bundleName);

    public void UnloadBundles() => bundleLoader.UnloadBundles();

    public bool IsTagDownloaded(TBundleTag tag) => bundleLoader.IsTagDownloaded(tag) && DependenciesOf(tag).All(bundleLoader.IsBundleDownloaded);

    public bool IsTagCurrentDownloading(TBundleTag tag) =>
        bundleLoader.IsTagCurrentDownloading(tag) || DependenciesOf(tag).Any(bundleLoader.IsBundleCurrentDownloading);

    public bool IsDownloadingAnyTags(bool onlyForeground) => bundleLoader.IsDownloadingAnyTags(onlyForeground);

    public int GetDownloadingTagCount(bool onlyForeground) => bundleLoader.GetDownloadingTagCount(onlyForeground);

    public bool IsBundleDownloaded(string bundleName) => WithDependencies([bundleName]).All(bundleLoader.IsBundleDownloaded);

    public bool IsBundleCurrentDownloading(string bundleName) => WithDependencies([bundleName]).Any(bundleLoader.IsBundleCurrentDownloading);

    public bool IsDownloadingAnyBundles(bool onlyForeground) => bundleLoader.IsDownloadingAnyBundles(onlyForeground);

    public int GetDownloadingBundleCount(bool onlyForeground) => bundleLoader.GetDownloadingBundleCount(onlyForeground);

    public ulong GetTagSize(TBundleTag tag, bool onlyNonDownloaded) => GetBundlesSize(infoProvider.GetBundlesForTag(tag), onlyNonDownloaded);

    public ulong GetBundleSize(string bundleName, bool onlyNonDownloaded) => GetBundlesSize([bundleName], onlyNonDownloaded);

    public ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded) =>
        bundleLoader.GetBundlesSize(WithDependencies(bundleNames), onlyNonDownloaded);

    private IReadOnlyList<string> DependenciesOf(TBundleTag tag) => _cache.GetAllDependencies(infoProvider.GetBundlesForTag(tag));

    // What nobody has loaded yet counts alone: questions never wait for the table.
    private string[] WithDependencies(IReadOnlyCollection<string> bundleNames) => [.. bundleNames, .. _cache.GetAllDependencies(bundleNames)];

    private async Promise<IReadOnlyList<IBundleWrapper>> PreloadDependencies(IReadOnlyCollection<string> bundleNames, DownloadingBundleOpts options)
    {
        foreach (string name in bundleNames.Where(name => !_cache.HasDependencies(name)))
            _cache.AddOrUpdate(name, (await DownloadManifest(bundleLoader.GetBundleSource(name))).AllFor(name));
        return await Promise.All(_cache.GetAllDependencies(bundleNames).Select(name => bundleLoader.DownloadBundle(name, options)));
    }

    private Promise<BundleTable> DownloadManifest(BundlesSource source)
    {
        // One that could not be had is asked for again.
        if (_manifests.TryGetValue((BundlesType, source), out Promise<BundleTable>? known) && known.Error == null) return known;
        Promise<BundleTable> table = source == BundlesSource.Client ? ReadClientManifest() : DownloadCdnManifest();
        return _manifests[(BundlesType, source)] = table.OnError(Log.TracePromiseException);
    }

    // The program's own bundles must load without any network, so their table came with them.
    private async Promise<BundleTable> ReadClientManifest()
    {
        string path = infoProvider.GetBundleUrl(BundlesType, BundlesSource.Client, BundlesType.ConvertToString());
        return await Frames.InBackground(() => BundleTable.Open(path));
    }

    private async Promise<BundleTable> DownloadCdnManifest()
    {
        string bundleName = BundlesType.ConvertToString();
        IBundleWrapper wrapper = await bundleLoader.DownloadBundle(bundleName, DownloadingBundleOpts.Default.Background(true));
        return wrapper.LoadAsset<BundleTable>(BundleTable.AssetName) ?? throw new AssetNotFoundException(bundleName, BundleTable.AssetName);
    }
}

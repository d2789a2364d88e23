/*
 * Wraps a plain bundle loader and adds the needed bundles to its downloads, its sizes and its
 * questions about state. Downloads first pass through PreloadDependencies, which waits for the
 * bundles' info and then fetches what they need. Sizes and states are worked out over the bundles
 * and their needs together, while unloading, counting and updating go straight to the inner
 * loader.
 */
namespace QN.Bundles.AssetBundles;

/// <summary>
/// The loader that the game uses: it brings every bundle together with all that it needs, and keeps those alive as long as the bundle's handle.
/// </summary>
public sealed class DependentAssetBundleLoader<TBundleTag>(AssetBundleLoader<TBundleTag> bundleLoader, IBundleInfoProvider<TBundleTag> infoProvider)
    : IBundlesLoader<TBundleTag> where TBundleTag : notnull
{
    public BundlesType BundlesType
    {
        get => bundleLoader.BundlesType;
        set => bundleLoader.BundlesType = value;
    }

    public Promise WaitBundlesInfo() => bundleLoader.WaitBundlesInfo();

    public Promise WaitNewestBundlesInfo() => bundleLoader.WaitNewestBundlesInfo();

    /// <summary>
    /// Fetches the needs, then the bundle, then the needs once more, and hangs the last set on the
    /// wrapper's CustomHandle, so that whoever holds the wrapper also holds them.
    /// </summary>
    public async Promise<IBundleWrapper> DownloadBundle(string bundleName, DownloadingBundleOpts options = default)
    {
        IBundleWrapper[] dependencies = await PreloadDependencies([bundleName], options);
        IBundleWrapper wrapper = await bundleLoader.DownloadBundle(bundleName, options);
        // A newer version than was wanted a moment ago may need others.
        wrapper.CustomHandle = await PreloadDependencies([bundleName], options.Background(true));
        // Keeps the first set reachable until the second is attached; otherwise the collector
        // could take these wrappers during the awaits in between.
        GC.KeepAlive(dependencies);
        return wrapper;
    }

    /// <summary>
    /// The tag's own bundles are requested only after their needs have arrived, so a failure there
    /// ends the call before the tag is started.
    /// </summary>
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

    /// <summary>
    /// A tag whose bundles need nothing depends on the inner loader's answer alone, since All is
    /// true for an empty sequence.
    /// </summary>
    public bool IsTagDownloaded(TBundleTag tag) => bundleLoader.IsTagDownloaded(tag) && DependenciesOf(tag).All(bundleLoader.IsBundleDownloaded);

    /// <summary>
    /// One needed bundle on its way is enough, even when the tag itself is not being downloaded.
    /// </summary>
    public bool IsTagCurrentDownloading(TBundleTag tag) =>
        bundleLoader.IsTagCurrentDownloading(tag) || DependenciesOf(tag).Any(bundleLoader.IsBundleCurrentDownloading);

    public bool IsDownloadingAnyTags(bool onlyForeground) => bundleLoader.IsDownloadingAnyTags(onlyForeground);

    public int GetDownloadingTagCount(bool onlyForeground) => bundleLoader.GetDownloadingTagCount(onlyForeground);

    /// <summary>
    /// With A needing B and C, this is true only when A, B and C are all downloaded.
    /// </summary>
    public bool IsBundleDownloaded(string bundleName) => WithDependencies([bundleName]).All(bundleLoader.IsBundleDownloaded);

    public bool IsBundleCurrentDownloading(string bundleName) => WithDependencies([bundleName]).Any(bundleLoader.IsBundleCurrentDownloading);

    public bool IsDownloadingAnyBundles(bool onlyForeground) => bundleLoader.IsDownloadingAnyBundles(onlyForeground);

    public int GetDownloadingBundleCount(bool onlyForeground) => bundleLoader.GetDownloadingBundleCount(onlyForeground);

    /// <summary>
    /// Goes through the tag's bundles instead of asking the inner loader for the tag, so that the
    /// needs are counted in.
    /// </summary>
    public ulong GetTagSize(TBundleTag tag, bool onlyNonDownloaded) => GetBundlesSize(infoProvider.GetBundlesForTag(tag), onlyNonDownloaded);

    public ulong GetBundleSize(string bundleName, bool onlyNonDownloaded) => GetBundlesSize([bundleName], onlyNonDownloaded);

    public ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded) =>
        bundleLoader.GetBundlesSize(WithDependencies(bundleNames), onlyNonDownloaded);

    public bool UseNewest() => bundleLoader.UseNewest();

    public Promise BringNewest(IReadOnlyCollection<string> bundleNames, Func<string, bool> canWait) => bundleLoader.BringNewest(bundleNames, canWait);

    private IEnumerable<string> DependenciesOf(TBundleTag tag) => infoProvider.GetBundlesForTag(tag).SelectMany(bundleLoader.GetNeeds);

    /// <summary>One that several of the bundles need comes up several times.</summary>
    private string[] WithDependencies(IReadOnlyCollection<string> bundleNames) => [.. bundleNames, .. bundleNames.SelectMany(bundleLoader.GetNeeds)];

    /// <summary>
    /// Gives the wrappers of the needed bundles only, not of the named ones; the array is empty
    /// when nothing is needed.
    /// </summary>
    private async Promise<IBundleWrapper[]> PreloadDependencies(IReadOnlyCollection<string> bundleNames, DownloadingBundleOpts options)
    {
        // Must come before GetNeeds, which is asked only once the info for these bundles is there.
        await bundleLoader.WaitBundlesInfoFor(bundleNames);
        return await Promise.All(bundleNames.SelectMany(bundleLoader.GetNeeds).Select(name => bundleLoader.DownloadBundle(name, options)));
    }
}

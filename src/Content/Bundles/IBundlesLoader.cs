namespace QN.Bundles;

/// <summary>
/// Brings bundles into memory, from the program's own files or from the server, one by one or by tag. Everybody who asks for the same bundle
/// shares one download. Progress is told by the events <see cref="Loading_BundleProgressChange"/> and its neighbours.
/// </summary>
public interface IBundlesLoader<TBundleTag>
{
    BundlesType BundlesType { get; set; }

    /// <summary>Resolves when every bundle of the tag is on this device. To use one of them, ask for it with <see cref="DownloadBundle"/>.</summary>
    Promise DownloadTag(TBundleTag tag, DownloadingTagOpts options = default);

    /// <summary>Several tags, one after the other, when there is room for all of them.</summary>
    Promise DownloadTags(IReadOnlyList<TBundleTag> tags, DownloadingTagOpts options = default);

    Promise<IBundleWrapper> DownloadBundle(string bundleName, DownloadingBundleOpts options = default);

    /// <summary>Assets that were loaded from the bundle stay.</summary>
    void UnloadBundle(string bundleName);

    void UnloadBundles();

    bool IsTagDownloaded(TBundleTag tag);

    bool IsTagCurrentDownloading(TBundleTag tag);

    bool IsDownloadingAnyTags(bool onlyForeground);

    int GetDownloadingTagCount(bool onlyForeground);

    /// <summary>It can be loaded without the network.</summary>
    bool IsBundleDownloaded(string bundleName);

    bool IsBundleCurrentDownloading(string bundleName);

    bool IsDownloadingAnyBundles(bool onlyForeground);

    int GetDownloadingBundleCount(bool onlyForeground);

    /// <summary>Sizes in bytes, 0 for what the manifest does not know.</summary>
    /// <param name="onlyNonDownloaded">Count only what still has to be downloaded.</param>
    ulong GetTagSize(TBundleTag tag, bool onlyNonDownloaded);

    /// <inheritdoc cref="GetTagSize"/>
    ulong GetBundleSize(string bundleName, bool onlyNonDownloaded);

    /// <inheritdoc cref="GetTagSize"/>
    ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded);

    /// <summary>
    /// Brings the versions of these bundles that the server's list tells of, without opening any: one after the other, and only while nobody waits for a
    /// download. Rejected when one of them cannot be had, or the makers publish others meanwhile.
    /// </summary>
    /// <param name="canWait">Of the bundles that are not here at all, those that may come later.</param>
    Promise BringNewest(IReadOnlyCollection<string> bundleNames, Func<string, bool> canWait);

    /// <summary>
    /// From now on the versions count that <see cref="BringNewest"/> has brought, all at once: until then an open game goes on with those that it has.
    /// False when there is nothing new.
    /// </summary>
    bool UseNewest();

    /// <summary>Resolves when the list of the server's bundles is at hand; at once when there is no server.</summary>
    Promise WaitBundlesInfo();

    /// <summary>The same with the list of this moment, however young the last one is.</summary>
    Promise WaitNewestBundlesInfo();
}

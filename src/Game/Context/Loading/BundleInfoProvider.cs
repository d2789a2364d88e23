namespace Tillory.Manager;

/// <summary>Tells the bundle loader what the game's configs say of the bundles. Needs the game state only when it is asked.</summary>
public sealed class BundleInfoProvider : IBundleInfoProvider<BundleTag>
{
    private static BundleController Controller => GameState.Instance.BundleController;

    public string GetBundlesInfoUrl(BundlesType type) => NetUtils.GetBundlesLink(type);

    public bool HasBundle(string bundleName) => Controller.HasBundle(bundleName);

    public BundlesSource GetBundleSource(string bundleName) => GetTagForBundle(bundleName).IsEmbedded ? BundlesSource.Client : BundlesSource.CDN;

    public string GetBundleUrl(BundlesType type, BundlesSource source, string bundleName) =>
        source == BundlesSource.Client ? NetUtils.GetClientURLByBundleName(bundleName) : NetUtils.GetCdnURLByBundleName(type, bundleName);

    public IReadOnlyList<string> GetBundlesForTag(BundleTag tag) => Controller.GetBundlesForTag(tag);

    public BundleTag GetTagForBundle(string bundleName) => Controller.GetTagForBundle(bundleName);
}

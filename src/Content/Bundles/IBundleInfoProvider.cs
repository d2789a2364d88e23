namespace QN.Bundles;

/// <summary>What the game knows of its bundles. Unknown names get an empty answer, never an error.</summary>
/// <typeparam name="TBundleTag">Names a group of bundles that belong together, such as those of a scene.</typeparam>
public interface IBundleInfoProvider<TBundleTag>
{
    /// <summary>Where the manifest lies below a base address.</summary>
    string GetBundlesInfoUrl(BundlesType type);

    bool HasBundle(string bundleName);

    BundlesSource GetBundleSource(string bundleName);

    /// <summary>For the client's own bundles the path of the file, for others where they lie below a base address.</summary>
    string GetBundleUrl(BundlesType type, BundlesSource source, string bundleName);

    IReadOnlyList<string> GetBundlesForTag(TBundleTag tag);

    TBundleTag GetTagForBundle(string bundleName);
}

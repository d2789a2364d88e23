namespace Tillory.Tests.Bundles;

/// <summary>A game whose bundles have the tags given here. Those with the tag "embedded" came with it.</summary>
internal sealed class SampleGame(SampleContent client) : IBundleInfoProvider<string>
{
    public Dictionary<string, string> Tags { get; } = [];

    public string GetBundlesInfoUrl(BundlesType type) => $"{type}/bundles.xml";

    public bool HasBundle(string bundleName) => Tags.ContainsKey(bundleName);

    public BundlesSource GetBundleSource(string bundleName) => GetTagForBundle(bundleName) == "embedded" ? BundlesSource.Client : BundlesSource.CDN;

    public string GetBundleUrl(BundlesType type, BundlesSource source, string bundleName) =>
        source == BundlesSource.Client ? client.PathOf(bundleName) : $"{type}/{bundleName}";

    public IReadOnlyList<string> GetBundlesForTag(string tag) => [.. Tags.Keys.Where(bundle => Tags[bundle] == tag)];

    public string GetTagForBundle(string bundleName) => Tags.GetValueOrDefault(bundleName, "");
}

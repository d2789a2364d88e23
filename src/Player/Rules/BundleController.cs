namespace Tillory.Core.Controller;

/// <summary>Knows which bundles there are and which tag each belongs to.</summary>
public sealed class BundleController(ISavedGame owner, IConfigsLoader configs) : BaseStateController(owner)
{
    private Dictionary<string, BundleInfo> _bundles = [];

    public override string Name => "bundle";

    public IReadOnlyList<string> AllBundleNames => [.. _bundles.Keys];

    public override void Reset() => _bundles = [];

    public override void TryRefreshConfig() => _bundles = Read(configs);

    public bool HasBundle(string bundleName) => _bundles.ContainsKey(bundleName);

    /// <summary>The tag of that text, or an empty one when no bundle has it.</summary>
    public BundleTag GetTag(string text) => _bundles.Values.Any(bundle => bundle.Tag.Value == text) ? new BundleTag(text) : default;

    /// <summary>Empty for a bundle that nobody knows.</summary>
    public BundleTag GetTagForBundle(string bundleName) => _bundles.TryGetValue(bundleName, out BundleInfo? bundle) ? bundle.Tag : default;

    public IReadOnlyList<string> GetBundlesForTag(BundleTag tag) => GetNames(bundle => bundle.Tag == tag);

    public IReadOnlyList<string> GetEmbeddedBundles() => GetNames(static bundle => bundle.Tag.IsEmbedded);

    public IReadOnlyList<string> GetRemoteBundles() => GetNames(static bundle => !bundle.Tag.IsEmbedded);

    internal static Dictionary<string, BundleInfo> Read(IConfigsLoader configs) => configs.GetLatest<BundleConfig>(HasMenu)?.Bundles ?? [];

    private static bool HasMenu(BundleConfig config) => config.Bundles.Values.Any(static bundle => bundle.Scenes.Contains("MainMenu"));

    private string[] GetNames(Func<BundleInfo, bool> isWanted) => [.. _bundles.Where(entry => isWanted(entry.Value)).Select(static entry => entry.Key)];
}

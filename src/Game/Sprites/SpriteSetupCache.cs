namespace Tillory.Core.Controller;

/// <summary>Tables of pictures of which only some are needed at a time: one for each farm, character or background.</summary>
/// <param name="bundleNameFormat">Where a table lies; {0} is its name in small letters.</param>
internal sealed class SpriteSetupCache<T>(string bundleNameFormat) where T : Record
{
    private readonly Dictionary<string, T> _setups = [];

    public T? Find(string name) => _setups.GetValueOrDefault(name);

    public void Clear() => _setups.Clear();

    /// <summary>Forgets all others.</summary>
    public void Keep(IReadOnlyCollection<string> names)
    {
        foreach (string name in _setups.Keys)
            if (!names.Contains(name)) _setups.Remove(name);
    }

    /// <param name="names">Each may come more than once; empty ones name nothing.</param>
    public Promise Load(IEnumerable<string> names, IBundlesLoader<BundleTag> bundlesLoader, DownloadingBundleOpts options = default) =>
        Promise.All(names.Where(name => name.Length > 0 && !_setups.ContainsKey(name)).Distinct().Select(name => Load(name, bundlesLoader, options)));

    /// <summary>Ends when those are here that are on this device already. Nobody waits for the others: they come when they can.</summary>
    public Promise TryLoad(IEnumerable<string> names, IBundlesLoader<BundleTag> bundlesLoader) => Promise.All(names.Select(name =>
    {
        bool isHere = bundlesLoader.IsBundleDownloaded(BundleOf(name));
        // The log has what fails. The next scene asks again.
        Promise load = Load([name], bundlesLoader, new DownloadingBundleOpts(BackgroundOpt: true)).Recover(static _ => { });
        return isHere ? load : Promise.Resolved();
    }));

    public static async Promise<T> Load(
        string bundleName, string setupName, IBundlesLoader<BundleTag> bundlesLoader, DownloadingBundleOpts options = default)
    {
        string failure = "SpriteSetupController: Download failed " + bundleName;
        try
        {
            IBundleWrapper bundle = await bundlesLoader.DownloadBundle(bundleName, options);
            failure = $"SpriteSetupController: Load {setupName} failed";
            return await bundle.LoadAssetAsync<T>(setupName);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            Log.TraceError(LogTag.Bundles, failure);
            throw;
        }
    }

    private async Promise Load(string name, IBundlesLoader<BundleTag> bundlesLoader, DownloadingBundleOpts options) =>
        _setups.TryAdd(name, await Load(BundleOf(name), name, bundlesLoader, options));

    private string BundleOf(string name) => string.Format(null, bundleNameFormat, name.ToLowerInvariant());
}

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

    /// <summary>Without those that are not on this device and cannot be had now.</summary>
    public async Promise TryLoad(IEnumerable<string> names, IBundlesLoader<BundleTag> bundlesLoader)
    {
        try
        {
            await Load(names, bundlesLoader, new DownloadingBundleOpts(BackgroundOpt: true));
        }
        catch (Exception)
        {
            // The log has it. The next scene asks again.
        }
    }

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
        _setups.TryAdd(name, await Load(string.Format(null, bundleNameFormat, name.ToLowerInvariant()), name, bundlesLoader, options));
}

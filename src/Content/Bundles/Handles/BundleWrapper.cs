namespace QN.Bundles.AssetBundles;

internal sealed class BundleWrapper(string bundleName, Bundle bundle) : IBundleWrapper
{
    public string BundleName => bundleName;

    public object? CustomHandle { get; set; }

    public T? LoadAsset<T>(string assetName) where T : class => bundle.Load<T>(assetName);

    public async Promise<T> LoadAssetAsync<T>(string assetName) where T : class
    {
        await Frames.Next();
        return LoadAsset<T>(assetName) ?? throw Log.TraceException(new AssetNotFoundException(BundleName, assetName));
    }

    public async Promise<IReadOnlyList<T>> LoadAllAssetAsync<T>() where T : class
    {
        await Frames.Next();
        return bundle.LoadAll<T>();
    }
}

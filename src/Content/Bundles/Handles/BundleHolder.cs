namespace QN.Bundles.AssetBundles;

/// <summary>A loaded bundle and, as long as somebody keeps it, its handle.</summary>
internal sealed class BundleHolder(string bundleName, Bundle bundle)
{
    private readonly WeakReference _wrapper = new(null);

    public bool IsBusy => _wrapper.IsAlive;

    public IBundleWrapper Wrapper => (IBundleWrapper?)_wrapper.Target ?? MakeWrapper();

    public void Unload() => bundle.Unload(keepLoaded: true);

    private BundleWrapper MakeWrapper()
    {
        var made = new BundleWrapper(bundleName, bundle);
        _wrapper.Target = made;
        return made;
    }
}

namespace QN.Bundles;

/// <summary>The handle of a loaded bundle. Whoever needs the bundle keeps its handle: a bundle without one may be unloaded.</summary>
public interface IBundleWrapper
{
    string BundleName { get; }

    /// <summary>Something that lives as long as this handle; the bundle loader keeps the handles of the bundles that this one needs here.</summary>
    object? CustomHandle { get; set; }

    /// <summary>The asset, or null when the bundle has none of that name and type.</summary>
    T? LoadAsset<T>(string assetName) where T : class;

    /// <summary>Never resolves without an asset: a missing one is logged and rejects the promise.</summary>
    Promise<T> LoadAssetAsync<T>(string assetName) where T : class;

    /// <summary>All assets of a type. Asked for a component, those that the bundle's templates hold.</summary>
    Promise<IReadOnlyList<T>> LoadAllAssetAsync<T>() where T : class;
}

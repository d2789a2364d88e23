namespace Tillory.ContentBuilder;

/// <summary>Every asset made so far, by kind and address. Capitals do not matter.</summary>
public sealed class Catalogue
{
    private readonly Dictionary<AssetKind, Dictionary<string, BuiltAsset>> _assets = [];

    /// <summary>False when there is an asset of this kind and name already.</summary>
    public bool Add(BuiltAsset asset)
    {
        if (!_assets.TryGetValue(asset.Kind, out Dictionary<string, BuiltAsset>? ofKind))
            _assets[asset.Kind] = ofKind = new(StringComparer.OrdinalIgnoreCase);
        return ofKind.TryAdd($"{asset.Bundle}/{asset.Name}", asset);
    }

    public BuiltAsset? Find(AssetKind kind, string address) => _assets.GetValueOrDefault(kind)?.GetValueOrDefault(address);

    public IEnumerable<BuiltAsset> All => _assets.Values.SelectMany(ofKind => ofKind.Values);

    public IEnumerable<string> Addresses(AssetKind kind) => _assets.TryGetValue(kind, out Dictionary<string, BuiltAsset>? ofKind) ? ofKind.Keys : [];
}

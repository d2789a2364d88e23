namespace QN.Bundles.Exceptions;

public sealed class AssetNotFoundException(string bundleName, string assetName)
    : WrapperException($"Asset '{assetName}' not found in asset bundle '{bundleName}'.");

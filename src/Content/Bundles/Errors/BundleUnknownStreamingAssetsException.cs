namespace QN.Bundles.Exceptions;

public sealed class BundleUnknownStreamingAssetsException(string bundleName)
    : WrapperException($"Bundle '{bundleName}' unknown streaming assets error.");

namespace QN.Bundles.Exceptions;

public sealed class BundleSizeNotFoundException(string bundleName)
    : WrapperException($"Bundle size not found: '{bundleName}'.");

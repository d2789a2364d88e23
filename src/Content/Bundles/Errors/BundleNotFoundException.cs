namespace QN.Bundles.Exceptions;

public sealed class BundleNotFoundException(string bundleName)
    : WrapperException($"Bundle not found: '{bundleName}'.");

namespace QN.Bundles.Exceptions;

public sealed class BundleIncorrectException(string bundleName)
    : WrapperException($"Bundle incorrect: '{bundleName}'.");

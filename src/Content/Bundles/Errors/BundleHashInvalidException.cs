namespace QN.Bundles.Exceptions;

public sealed class BundleHashInvalidException(string bundleName, UInt128 hash)
    : WrapperException($"Bundle hash invalid: '{bundleName}', {hash:x32}.");

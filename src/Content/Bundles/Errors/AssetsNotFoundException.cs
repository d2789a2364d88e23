using QN.Utils;

namespace QN.Bundles.Exceptions;

public sealed class AssetsNotFoundException(string bundleName, string typeName)
    : WrapperException($"Assets of type '{typeName}' not found in asset bundle '{bundleName}'.");

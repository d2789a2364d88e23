using QN.Utils;

namespace QN.Bundles.Exceptions;

public sealed class BundlesInfoNotFoundException(string url)
    : WrapperException($"Downloading bundles not found: '{url}'.");

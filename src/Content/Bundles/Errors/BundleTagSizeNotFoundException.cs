namespace QN.Bundles.Exceptions;

public sealed class BundleTagSizeNotFoundException(string tag)
    : WrapperException($"Tag size not found or incorrect: '{tag}'.");

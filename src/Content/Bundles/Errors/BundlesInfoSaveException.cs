namespace QN.Bundles.Exceptions;

public sealed class BundlesInfoSaveException(Exception inner)
    : WrapperException("Save bundles xml error", inner);

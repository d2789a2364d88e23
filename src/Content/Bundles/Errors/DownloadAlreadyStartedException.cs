namespace QN.Bundles.Exceptions;

public sealed class DownloadAlreadyStartedException()
    : WrapperException("Download already started!");

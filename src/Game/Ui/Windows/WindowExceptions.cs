namespace Tillory.Ui;

public sealed class BundleNotReadyException(string bundleName) : Exception($"The bundle '{bundleName}' is not ready.")
{
    public string BundleName { get; } = bundleName;
}

public sealed class ContentNotFoundException(string contentName, string message) : Exception(message)
{
    public string ContentName { get; } = contentName;
}

public sealed class WindowBackgroundNotReadyException(string message) : Exception(message);

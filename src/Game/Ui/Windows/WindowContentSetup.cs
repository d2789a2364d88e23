namespace Tillory.Ui;

/// <summary>The register of all windows: which there are, and which are loaded together.</summary>
public sealed class WindowContentSetup
{
    private readonly Dictionary<Type, ContentInfo> _windows = [];

    public IReadOnlyDictionary<Type, ContentInfo> Windows => _windows;

    public WindowContentSetup Add(Type window, WindowContentType type)
    {
        _windows.Add(window, new ContentInfo(type, window.Name));
        return this;
    }
}

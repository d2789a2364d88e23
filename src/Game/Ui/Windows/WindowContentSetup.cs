using System.Reflection;

namespace Tillory.Ui;

/// <summary>The register of all windows: which there are, and which are loaded together.</summary>
public sealed class WindowContentSetup
{
    private readonly Dictionary<Type, ContentInfo> _windows = [];

    public IReadOnlyDictionary<Type, ContentInfo> Windows => _windows;

    /// <summary>Null for a class that is no window. One that was written while the game runs is in no register, but says the same itself.</summary>
    public ContentInfo? Find(Type window) => _windows.GetValueOrDefault(window)
        ?? (window.GetCustomAttribute<WindowContentAttribute>() is { } content ? new ContentInfo(content.Type, window.Name) : null);

    public WindowContentSetup Add(Type window, WindowContentType type)
    {
        _windows.Add(window, new ContentInfo(type, window.Name));
        return this;
    }
}

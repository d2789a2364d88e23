namespace Tillory.Ui;

/// <summary>The register of all windows: which there are, and which are loaded together.</summary>
public sealed class WindowContentSetup
{
    private readonly Dictionary<Type, ContentInfo> _windows = [];
    private WindowContentType _contentType;

    public IReadOnlyDictionary<Type, ContentInfo> Windows => _windows;

    /// <summary>The windows added next belong to this group.</summary>
    public WindowContentSetup ForType(WindowContentType contentType)
    {
        _contentType = contentType;
        return this;
    }

    public WindowContentSetup Add<T>() where T : Component
    {
        _windows.Add(typeof(T), new ContentInfo(_contentType, typeof(T).Name));
        return this;
    }
}

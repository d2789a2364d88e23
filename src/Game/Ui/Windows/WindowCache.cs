namespace Tillory.Ui;

/// <summary>One sleeping instance of each window that may be needed soon.</summary>
public sealed class WindowCache(WindowCanvas canvas)
{
    private readonly Dictionary<Type, CacheItem> _items = [];

    public void Save(Type type, Template template)
    {
        if (Contains(type)) return;
        Node instance = canvas.InstantiateNew(template);
        instance.Active = false;
        Component? component = instance.Components.FirstOrDefault(type.IsInstanceOfType);
        var controller = instance.Get<WindowController>();
        if (component == null) Log.TraceErrorFormat(FarmLogTag.Window, "WindowCache.Save: can't find component {0} on '{1}'!", type, instance);
        else if (controller == null && component is BaseWindow)
            Log.TraceErrorFormat(FarmLogTag.Window, "WindowCache.Save: can't find window controller on '{0}'!", instance);
        else _items.Add(type, new CacheItem(instance, component, controller));
    }

    public bool Contains(Type type) => Load(type) != null;

    /// <summary>Null when there is none, or when somebody destroyed it.</summary>
    public CacheItem? Load(Type type)
    {
        if (!_items.TryGetValue(type, out CacheItem? item) || item.Instance.IsAlive()) return item;
        _items.Remove(type);
        return null;
    }

    /// <summary>The one of this kind, whatever its type is called. Null when there is none.</summary>
    public T? Find<T>() where T : Component => _items.Values.Select(static item => item.Component).OfType<T>().FirstOrDefault(static found => found.IsAlive());

    public void Remove(Type type)
    {
        if (_items.Remove(type, out CacheItem? item) && item.Instance.IsAlive()) item.Instance.Destroy();
    }

    /// <summary>Puts a window to sleep and leaves it to whoever has it. The next one of its type is another.</summary>
    public void Release(Type type)
    {
        if (_items.Remove(type, out CacheItem? item)) item.Instance.Active = false;
    }

    public Type[] GetCachedWindowTypes() => [.. _items.Keys];
}

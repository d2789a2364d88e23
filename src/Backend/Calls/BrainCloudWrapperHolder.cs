namespace QN.Backend;

/// <summary>Keeps the one way to the backend that all services share.</summary>
public static class BrainCloudWrapperHolder
{
    private static IBackendClient? _instance;

    static BrainCloudWrapperHolder() => World.Cleared += static () => _instance = null;

    /// <summary>Made when somebody first asks for it, and stays when scenes change. Tests put their own here.</summary>
    public static IBackendClient Instance
    {
        get => _instance is null or EngineObject { IsDestroyed: true } ? _instance = Create() : _instance;
        set => _instance = value;
    }

    public static void DestroyInstance()
    {
        if (_instance is Component { IsDestroyed: false } component) component.Node.Destroy();
        _instance = null;
    }

    private static BrainCloudWrapper Create()
    {
        var node = new Node("[BrainCloudWrapper]");
        node.Keep();
        return node.Add<BrainCloudWrapper>();
    }
}

namespace Tillory.Utils;

/// <summary>Whether there is a network at all, and when that changes. Nobody is called for it.</summary>
public static class InternetConnection
{
    static InternetConnection()
    {
        Watch();
        World.Cleared += Watch;
    }

    public static EventBus<Reachability> OnReachabilityChanged { get; private set; } = new();

    public static Reachability CachedReachability { get; private set; }

    public static bool IsAvailable => CachedReachability != Reachability.None;

    private static void Watch()
    {
        OnReachabilityChanged = new EventBus<Reachability>();
        CachedReachability = NetworkReachabilityDetector.GetNetworkReachability();
        EngineContext.AddUpdateCallbackSafe(Check);
    }

    private static void Check()
    {
        Reachability now = NetworkReachabilityDetector.GetNetworkReachability();
        if (now == CachedReachability) return;
        CachedReachability = now;
        OnReachabilityChanged.Fire(now);
    }
}

namespace QN.Utils;

/// <summary>A component of which there is one, on an object of its own that stays when scenes change. Made when somebody first asks for it.</summary>
public abstract class SingleBehaviour<T> : Component where T : SingleBehaviour<T>, new()
{
    private static T? _instance;

    public static T Instance => SafeInstance ?? (_instance = Scenes.Find<T>() ?? Create());

    /// <summary>Null before the first use and after the end. Never makes one.</summary>
    public static T? SafeInstance => _instance.Alive();

    public static bool HasInstance => _instance.IsAlive();

    /// <summary>Runs for one that was made here, not for one that a scene brought along.</summary>
    protected virtual void Init() { }

    protected override void OnCreated() => Node.Keep();

    private static T Create()
    {
        T made = new Node($"[{typeof(T).Name}]").Add<T>();
        made.Init();
        return made;
    }
}

namespace QN.Utils;

/// <summary>A plain object of which there is one a world. Made when somebody first asks for it.</summary>
public abstract class SingleInstance<T> where T : SingleInstance<T>, new()
{
    private static T? _instance;

    static SingleInstance() => World.Cleared += static () => _instance = null;

    public static T Instance => _instance ??= new T();

    public static void RecreateInstance() => _instance = new T();
}

namespace Tillory.Engine;

public enum SceneMode
{
    /// <summary>Takes the place of all loaded scenes.</summary>
    Single,

    /// <summary>Joins them.</summary>
    Additive,
}

/// <summary>The loaded scenes. A load takes effect before the next frame's input.</summary>
public static class Scenes
{
    private static readonly List<Scene> All = [];
    private static readonly List<SceneLoad> Pending = [];

    /// <summary>Fired when a scene's objects are there and created, before they start.</summary>
    public static event Action<Scene, SceneMode>? Loaded;

    /// <summary>Where scenes are looked up by name: in all loaded bundles, unless somebody knows better.</summary>
    public static Func<string, SceneAsset?> Source { get; set; } = Assets.FindAnywhere<SceneAsset>;

    public static IReadOnlyList<Scene> List => All;

    /// <summary>New objects without a parent go here.</summary>
    public static Scene Active { get; private set; } = First();

    /// <summary>The objects that stay when scenes change.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    public static SceneLoad Load(string name, SceneMode mode = SceneMode.Single)
    {
        var load = new SceneLoad(name, mode);
        Pending.Add(load);
        return load;
    }

    public static Scene? Find(string name) => All.Find(scene => scene.Name == name);

    public static void Unload(Scene scene)
    {
        if (!All.Remove(scene)) return;
        scene.Unload();
        if (Active == scene) Active = All.Count > 0 ? All[0] : First();
    }

    /// <summary>The first active component of a type in all loaded scenes, kept objects included.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (Scene scene in All)
            if (scene.Find<T>() is { } found) return found;
        return Kept.Find<T>();
    }

    public static List<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        foreach (Scene scene in All)
            foreach (Node root in scene.Roots) root.GetAllBelow(found, inactiveToo);
        foreach (Node root in Kept.Roots) root.GetAllBelow(found, inactiveToo);
        return found;
    }

    /// <summary>All active objects of that name, or with that path's end ("Window/Exit").</summary>
    public static List<Node> FindAll(string path)
    {
        var found = new List<Node>();
        string[] names = path.Split('/');
        foreach (Scene scene in (IEnumerable<Scene>)[.. All, Kept])
            foreach (Node root in scene.Roots) root.FindActive(names, found);
        return found;
    }

    internal static void OpenPending()
    {
        while (Pending.Count > 0)
        {
            SceneLoad load = Pending[0];
            Pending.RemoveAt(0);
            try
            {
                Open(load);
            }
            catch (Exception exception)
            {
                load.Fail(exception);
            }
        }
    }

    internal static void Reset()
    {
        Pending.Clear();
        foreach (Scene scene in All.ToArray()) scene.Unload();
        Kept.Unload();
        All.Clear();
        Kept = new Scene("Kept");
        Active = First();
        Loaded = null;
    }

    private static void Open(SceneLoad load)
    {
        SceneAsset asset = Source(load.Name) ?? throw new InvalidOperationException($"There is no scene \"{load.Name}\" in the loaded bundles.");
        Scene[] old = load.Mode == SceneMode.Single ? [.. All] : [];
        foreach (Scene scene in old)
        {
            All.Remove(scene);
            scene.Unload();
        }
        var opened = new Scene(load.Name);
        All.Add(opened);
        if (load.Mode == SceneMode.Single) Active = opened;
        opened.Enter(asset.Create());
        Loaded?.Invoke(opened, load.Mode);
        load.Finish(opened);
    }

    private static Scene First()
    {
        var scene = new Scene("");
        All.Add(scene);
        return scene;
    }
}

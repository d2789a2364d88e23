namespace Tillory.Engine;

/// <summary>A tree of objects that comes and goes as one.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<Node> Objects => Roots;

    internal List<Node> Roots { get; } = [];

    /// <summary>The first active component of a type.</summary>
    public T? Find<T>() where T : class
    {
        foreach (Node root in Roots)
            if (root.GetBelow<T>() is { } found) return found;
        return null;
    }

    internal void Adopt(Node node)
    {
        node.SetScene(this);
        Roots.Add(node);
    }

    /// <summary>Takes in finished objects and wakes them together.</summary>
    internal void Enter(IReadOnlyList<Node> nodes)
    {
        foreach (Node node in nodes) Adopt(node);
        Hooks.Wake([.. nodes.Where(static node => node.Active)]);
    }

    internal void Unload()
    {
        IsLoaded = false;
        foreach (Node root in Roots.ToArray()) root.DestroyNow();
    }
}

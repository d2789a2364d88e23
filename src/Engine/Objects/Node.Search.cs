namespace Tillory.Engine;

public sealed partial class Node
{
    /// <summary>The first component of a type on this object; interfaces count too.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in _components)
            if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    internal Component? Get(Type type)
    {
        foreach (Component component in _components)
            if (type.IsInstanceOfType(component) && !component.IsDestroyed) return component;
        return null;
    }

    /// <summary>The first one on this object or below it, depth first.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !IsLive) return null;
        if (Get<T>() is { } own) return own;
        foreach (Node child in _children)
            if (child.GetBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>The first one on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Node? node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All on this object and below it, depth first.</summary>
    public List<T> GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, inactiveToo);
        return found;
    }

    public void GetAllBelow<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !IsLive) return;
        foreach (Component component in _components)
            if (component is T item && !component.IsDestroyed) found.Add(item);
        foreach (Node child in _children) child.GetAllBelow(found, inactiveToo);
    }

    /// <summary>The first object of that name below this one, or one by its path ("Panel/Title"), inactive ones included.</summary>
    public Node? Find(string path)
    {
        int slash = path.IndexOf('/');
        if (slash > 0) return Find(path[..slash])?.Find(path[(slash + 1)..]);
        foreach (Node child in _children)
            if (child.Name == path) return child;
        foreach (Node child in _children)
            if (child.Find(path) is { } found) return found;
        return null;
    }

    /// <summary>Whether it is that object or stands somewhere below it.</summary>
    public bool IsWithin(Node other)
    {
        for (Node? node = this; node != null; node = node.Parent)
            if (node == other) return true;
        return false;
    }

    /// <summary>Collects all active objects here and below whose names, with those above them, end with these.</summary>
    internal void FindActive(string[] names, List<Node> found)
    {
        if (!IsLive) return;
        Node? node = this;
        int left = names.Length;
        while (left > 0 && node?.Name == names[left - 1])
        {
            node = node.Parent;
            left--;
        }
        if (left == 0) found.Add(this);
        foreach (Node child in _children) child.FindActive(names, found);
    }
}

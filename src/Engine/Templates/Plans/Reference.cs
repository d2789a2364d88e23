namespace Tillory.Engine;

/// <summary>Another object of the same template, its rectangle, or a component of it.</summary>
internal sealed class Reference(Type wanted, string path, AuthoredPlace place) : Value
{
    private ObjectPlan? _target;

    public string Path => path;
    public AuthoredPlace Place => place;

    /// <summary>Says which object is meant, when the whole template has been read.</summary>
    public void Resolve(ObjectPlan target)
    {
        if (wanted.IsAssignableFrom(typeof(Node)) || wanted == typeof(UiRect) || target.Components.Exists(component => component.Class.Is(wanted)))
            _target = target;
        else place.Tell($"the object \"{path}\" has no {wanted.Name}", wanted.Name, target.Components.Select(component => component.Class.Name));
    }

    public override object? Make(Built built)
    {
        if (_target is not { } target) return null;
        Node node = built.Nodes[target.Index];
        if (wanted.IsInstanceOfType(node)) return node;
        return wanted == typeof(UiRect) ? node.AddRect() : node.Get(wanted);
    }
}

namespace Tillory.Engine;

/// <summary>An object as a template wants it, with all below it.</summary>
internal sealed class ObjectPlan : ObjectPlace
{
    public string Name { get; set; } = "";
    public bool Active { get; set; } = true;
    public List<ItemPlan> Components { get; } = [];
    public List<ObjectPlan> Children { get; } = [];

    /// <summary>The object's number among all of its template.</summary>
    public int Index { get; internal set; }

    /// <summary>This object and all below it, depth first.</summary>
    public IEnumerable<ObjectPlan> All() => Children.SelectMany(child => child.All()).Prepend(this);
}

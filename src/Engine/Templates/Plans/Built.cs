namespace Tillory.Engine;

/// <summary>What a template has made so far.</summary>
/// <param name="Nodes">Its objects in the order of their plans.</param>
/// <param name="Items">Its components and records, if somebody watches.</param>
internal readonly record struct Built(Node[] Nodes, List<(object Item, ItemPlan Plan)>? Items)
{
    public Built(int objects) : this(objects > 0 ? new Node[objects] : [], IAuthoringWatcher.Current == null ? null : []) { }

    /// <summary>Everything is set.</summary>
    public void Finish()
    {
        if (Items is { } items) IAuthoringWatcher.Current?.OnMade(items);
    }
}

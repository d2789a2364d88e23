namespace QN.Utils;

/// <summary>Numbers the objects below it as they stand in the tree: a child lies above its parent and above the siblings before it.</summary>
public sealed class GraphicsOrderer : BaseGraphicsOrderer
{
    public int StartIndex { get; set; }

    /// <summary>An orderer above this one may include it in its own numbering.</summary>
    public bool AllowOverride { get; set; }

    /// <summary>Objects that are switched off take no number.</summary>
    public bool IgnoreInactive { get; set; }

    public override void ReorderSprites() => Number(Node, StartIndex);

    /// <summary>Answers the next free number.</summary>
    private int Number(Node node, int index)
    {
        if (IgnoreInactive && !node.Active) return index;
        Place(node, index++);
        if (node != Node && node.Get<GraphicsOrderer>() is { } nested) return Number(nested, index);
        for (int i = 0; i < node.Children.Count; i++) index = Number(node.Children[i], index);
        return index;
    }

    private int Number(GraphicsOrderer nested, int index)
    {
        if (!nested.AllowOverride)
        {
            nested.ReorderSprites();
            return index;
        }
        nested.SortingLayer = SortingLayer;
        nested.StartIndex = index;
        return nested.Number(nested.Node, index);
    }
}

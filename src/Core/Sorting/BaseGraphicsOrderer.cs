namespace QN.Utils;

/// <summary>Gives all that is drawn on its object and below a place in the drawing order, so that nobody numbers a scene by hand.</summary>
public abstract class BaseGraphicsOrderer : Component
{
    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;

    /// <summary>To be called when objects have come, gone or moved.</summary>
    public abstract void ReorderSprites();

    protected override void OnCreated() => ReorderSprites();

    /// <summary>Sets the place of one object, unless it has one of its own.</summary>
    protected void Place(Node node, int order)
    {
        var own = node.Get<GraphicsStaticOrder>();
        for (int i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is not Drawable drawable) continue;
            drawable.Layer = own?.SortingLayer ?? SortingLayer;
            drawable.Order = own?.OrderInLayer ?? order;
        }
    }
}

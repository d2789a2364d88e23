namespace Tillory.Engine;

/// <summary>
/// Gives its object and all below it one place in the drawing order: nothing else comes between them. Among themselves they sort as always.
/// What has another layer, such as a sign over a house, is not part of it.
/// </summary>
public sealed class SortingGroup : Drawable
{
    internal List<Drawable> Members { get; } = [];

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        DrawOrder.Groups++;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        DrawOrder.Groups--;
    }

    /// <summary>Nothing: its members draw themselves.</summary>
    protected internal override void Draw(DrawList list) { }
}

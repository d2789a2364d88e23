namespace Tillory.Engine;

/// <summary>Marks a field with the name of a slot of the figure in another field: <c>[SlotName(nameof(Figure))]</c>.</summary>
public sealed class SlotNameAttribute(string figure) : FigureNameAttribute("slot", figure)
{
    protected override IEnumerable<string> NamesOf(FigureData figure) => figure.Slots.Select(slot => slot.Name);
}

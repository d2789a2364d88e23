namespace Tillory.Engine;

/// <summary>Marks a field with the name of a skin of the figure in another field: <c>[SkinName(nameof(Figure))]</c>.</summary>
public sealed class SkinNameAttribute(string figure) : FigureNameAttribute("skin", figure)
{
    protected override IEnumerable<string> NamesOf(FigureData figure) => figure.Skins.Select(skin => skin.Name);
}

namespace Tillory.Engine;

/// <summary>Marks a field with the name of a bone of the figure in another field: <c>[BoneName(nameof(Figure))]</c>.</summary>
public sealed class BoneNameAttribute(string figure) : FigureNameAttribute("bone", figure)
{
    protected override IEnumerable<string> NamesOf(FigureData figure) => figure.Bones.Select(bone => bone.Name);
}

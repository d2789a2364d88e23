namespace Tillory.Engine;

/// <summary>Marks a field with the name of an animation of the figure in another field: <c>[AnimationName(nameof(Figure))]</c>.</summary>
public sealed class AnimationNameAttribute(string figure) : FigureNameAttribute("animation", figure)
{
    protected override IEnumerable<string> NamesOf(FigureData figure) => figure.Animations.Select(animation => animation.Name);
}

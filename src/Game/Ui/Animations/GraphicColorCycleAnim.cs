/*
 * Puts the colour that the inherited cycle hands over on one Graphic.
 */
namespace Tillory.Ui;

/// <inheritdoc/>
public sealed class GraphicColorCycleAnim : BaseColorCycleAnim
{
    public required Graphic Graphic { get; init; }

    protected override void SetColor(Color color) => Graphic.Color = color;
}

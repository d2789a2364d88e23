/*
 * Puts the colour that the inherited cycle hands over on one SpriteView.
 */
namespace Tillory.Ui;

/// <inheritdoc/>
public sealed class SpriteRendererColorCycleAnim : BaseColorCycleAnim
{
    public required SpriteView SpriteRenderer { get; init; }

    protected override void SetColor(Color color) => SpriteRenderer.Color = color;
}

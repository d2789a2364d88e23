namespace Tillory.Ui;

/// <summary>Gives a picture another colour.</summary>
public sealed class SpriteRendererColorAnim : BaseMotionAnim
{
    public required SpriteView SpriteRenderer { get; init; }
    public required float Duration { get; init; }
    public Color StartColor { get; init; } = Color.White;
    public Color EndColor { get; init; } = Color.White;

    /// <summary>Begins with <see cref="StartColor"/>, not with the colour that is there.</summary>
    public bool ResetColor { get; init; } = true;

    protected override Motion Begin() => SpriteRenderer.TintTo(EndColor, Duration).OwnedBy(this);

    protected override void Restore()
    {
        if (ResetColor) SpriteRenderer.Color = StartColor;
    }
}

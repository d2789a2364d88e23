namespace Tillory.Ui;

/// <summary>Pictures that have one colour.</summary>
public sealed class SpriteRendererGroupColorController : GameComponent, IAuthored
{
    /// <summary>All below this object unless some are named.</summary>
    public List<SpriteView> SpriteRenderers { get; init; } = [];

    public Color Color
    {
        get => SpriteRenderers[0].Color;
        set => SpriteRenderers.ForEach(sprite => sprite.Color = value);
    }

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(Math.Clamp(value, 0, 1));
    }

    public void OnAuthored()
    {
        if (SpriteRenderers.Count == 0) Node.GetAllBelow(SpriteRenderers, inactiveToo: true);
    }
}

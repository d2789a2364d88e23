namespace Tillory.Ui;

/// <summary>A band of light over a picture of the world.</summary>
public sealed class SpriteShiny : GameComponent
{
    public required SpriteView SpriteRenderer { get; init; }

    /// <summary>Where the light is: from 0, just before the picture, to 1, just behind it.</summary>
    public float Value { get; set => Set(ref field, value, 0, 1); } = .5f;

    /// <summary>Its share of the picture.</summary>
    public float Width { get; set => Set(ref field, value, 0, 1); } = .3f;

    /// <summary>Degrees by which it leans.</summary>
    public float Rotation { get; set => Set(ref field, value, -180, 180); }

    public float Softness { get; set => Set(ref field, value, 0, 1); } = 1;
    public float Brightness { get; set => Set(ref field, value, 0, 1); } = 1;

    /// <summary>How polished the picture looks: a line in the middle of the light glints.</summary>
    public float Gloss { get; set => Set(ref field, value, 0, 1); } = 1;

    protected override void OnCreated() => Show();

    private void Set(ref float field, float value, float least, float most)
    {
        field = Math.Clamp(value, least, most);
        Show();
    }

    private void Show() => SpriteRenderer.Shine = new Shine(Value, Width, Rotation, Softness, Brightness, Gloss);
}

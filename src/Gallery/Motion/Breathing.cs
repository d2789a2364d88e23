namespace Tillory.Gallery;

/// <summary>Fills and empties a picture again and again.</summary>
public sealed class Breathing : Component, IUpdate
{
    public required SpriteView Picture { get; set; }

    public void Update() => Picture.FillAmount = .5f + .5f * (float)Math.Sin(Time.Now * 1.5);
}

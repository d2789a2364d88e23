using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>One like, which empties and then flies off.</summary>
public sealed class VisitorLikeView : GameComponent
{
    private const float HideAnimDuration = 1, HideScale = 1.5f;

    private static readonly Color BackgroundColor = new(.5f, .5f, .5f);

    private Motion? _hide;

    public required SpriteView LikeIcon { get; init; }

    /// <summary>What flies off.</summary>
    public required SpriteView BackgroundImage { get; init; }

    public void SetSprite(Sprite sprite) => LikeIcon.Sprite = BackgroundImage.Sprite = sprite;

    /// <summary>Shows how much of the like is left; once nothing is, it flies off. May be called in every frame.</summary>
    /// <param name="value">From 0 to 1.</param>
    public void SetProgress(float value)
    {
        LikeIcon.FillAmount = Math.Clamp(value, 0, 1);
        if (value > 0) Reset();
        else if (_hide == null) Hide();
    }

    protected override void OnDisabled() => Reset();

    private void Reset()
    {
        _hide?.Kill();
        _hide = null;
        BackgroundImage.Enabled = false;
    }

    private void Hide()
    {
        BackgroundImage.Enabled = true;
        BackgroundImage.Color = BackgroundColor;
        BackgroundImage.Node.LocalScale = Vector2.One;
        _hide = BackgroundImage.FadeTo(0, HideAnimDuration).With(BackgroundImage.Node.ScaleTo(HideScale, HideAnimDuration)).OwnedBy(this);
    }
}

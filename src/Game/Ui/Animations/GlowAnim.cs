using System.Numerics;

namespace Tillory.Ui;

/// <summary>A light behind something that is celebrated: it shrinks and fades, and comes back, as long as it is there.</summary>
public sealed class GlowAnim : GameComponent
{
    private const float Scale = .8f, ScaleTime = 5, FadeTime = 4;

    private Motion? _scale, _fade;

    public required Graphic Graphic { get; init; }

    protected override void OnEnabled()
    {
        Graphic.Alpha = 1;
        Graphic.Node.LocalScale = Vector2.One;
        _scale = Graphic.Node.ScaleTo(Scale, ScaleTime).Eased(Ease.InOutSine).BackAndForth();
        _fade = Graphic.FadeTo(0, FadeTime).Eased(Ease.InOutSine).BackAndForth();
    }

    protected override void OnDisabled()
    {
        _scale?.Kill();
        _fade?.Kill();
    }
}

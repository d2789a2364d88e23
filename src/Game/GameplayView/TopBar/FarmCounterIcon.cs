using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The picture beside a count of the bar. It hops when something arrives to be counted.</summary>
public sealed class FarmCounterIcon : GameComponent
{
    private const float BounceTime = .35f, BounceStrength = .25f;

    private Vector2 _scale;
    private Motion? _bounce;

    public required Image Icon { get; init; }
    public required ParticleSystem Sparks { get; init; }

    public void Bounce()
    {
        _bounce?.Kill();
        Icon.Node.LocalScale = _scale;
        _bounce = Icon.Node.PunchScale(_scale * BounceStrength, BounceTime, vibrato: 4).OwnedBy(this);
    }

    /// <summary>For the last that arrives.</summary>
    public void BounceWithSparks()
    {
        Bounce();
        Sparks.Play();
    }

    protected override void OnCreated() => _scale = Icon.Node.LocalScale;
}

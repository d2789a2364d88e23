using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the likes of a customer fly to their count in the bar, one after the other.</summary>
public sealed class VisitorLikesGainAnim : GameComponent
{
    private const float DelayBetweenStars = .25f, IconFlySpeed = 2230, BackgroundFadeDuration = .1f, JumpPower = 100, InitialStarIconScale = .35f;

    private Motion? _flight;

    [Count(4, -1, true)] public List<Node> StarIcons { get; init; } = [];

    public SoundClip? ArriveSound { get; init; }

    /// <param name="bar">Where the likes were until now. It fades.</param>
    public void PlayAnim(int count, SpriteView bar, FarmCounterIcon counter)
    {
        _flight?.Kill();
        _flight = Motion.Sequence(this).Then(bar.FadeTo(0, BackgroundFadeDuration));
        var end = new Vector2(counter.Node.Position.X, counter.Node.Position.Y);
        for (int i = 0; i < StarIcons.Count; i++)
        {
            Node like = StarIcons[i];
            like.Active = i < count;
            if (!like.Active) continue;
            bool isLast = i == 0;
            float delay = DelayBetweenStars * (count - 1 - i);
            like.LocalPosition = default;
            like.LocalScale = new Vector2(InitialStarIconScale);
            float time = Vector2.Distance(end, new Vector2(like.Position.X, like.Position.Y)) / IconFlySpeed;
            _flight.At(delay, like.JumpTo(end, JumpPower, time).Eased(Ease.InSine));
            _flight.At(delay, like.ScaleTo(1, time));
            _flight.At(delay + time, () => Arrive(like, counter, isLast));
        }
    }

    private void Arrive(Node like, FarmCounterIcon counter, bool isLast)
    {
        like.Active = false;
        SoundHelper.PlaySound(ArriveSound);
        if (isLast) counter.BounceWithSparks();
        else counter.Bounce();
    }
}

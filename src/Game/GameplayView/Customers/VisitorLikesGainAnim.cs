using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the likes of a customer fly to their count in the bar, one after the other.</summary>
public sealed class VisitorLikesGainAnim : GameComponent
{
    private const float Interval = .25f, FlySpeed = 2230, JumpHeight = 100, FirstScale = .35f;

    private Motion? _flight;

    [Count(4, -1, true)] public List<Node> Likes { get; init; } = [];

    public SoundClip? ArriveSound { get; init; }

    public void PlayAnim(int count, FarmCounterIcon counter)
    {
        _flight?.Kill();
        _flight = Motion.Sequence(this);
        var end = new Vector2(counter.Node.Position.X, counter.Node.Position.Y);
        for (int i = 0; i < Likes.Count; i++)
        {
            Node like = Likes[i];
            like.Active = i < count;
            if (!like.Active) continue;
            bool isLast = i == count - 1;
            like.LocalPosition = default;
            like.LocalScale = new Vector2(FirstScale);
            float time = Vector2.Distance(end, new Vector2(like.Position.X, like.Position.Y)) / FlySpeed;
            _flight.At(Interval * i, like.JumpTo(end, JumpHeight, time).Eased(Ease.InSine));
            _flight.At(Interval * i, like.ScaleTo(1, time));
            _flight.At(Interval * i + time, () => Arrive(like, counter, isLast));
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

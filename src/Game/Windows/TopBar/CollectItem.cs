using System.Numerics;

namespace Tillory.Ui;

/// <summary>A picture that flies from where a reward appeared to where it is counted. Used again and again.</summary>
public sealed class CollectItem : GameComponent
{
    private const float SpreadDistance = 100, SpreadTime = .3f;
    private const float FlightTime = 1, ShrinkStart = .5f, FadeStart = .75f, ShrunkScale = .5f;
    private const float DipTime = .25f, DipDepth = 50, GrownScale = 1.2f;

    /// <summary>How far the way leans to the side, as a share of its length.</summary>
    private static readonly Vector2 Bow = new(-.3f, -.3f);

    public required Image ItemIcon { get; init; }

    /// <summary>What a coin leaves behind it.</summary>
    public required Node CoinEffects { get; init; }

    public required Node HeartEffects { get; init; }

    public bool IsActive => Node.Active;

    /// <param name="isSpread">It first jumps aside, so that several do not fly as one.</param>
    /// <returns>Resolves when it has arrived.</returns>
    public Promise Spawn(Sprite? sprite, Vector2 start, Node target, CollectAnimType type, float delay, bool isSpread)
    {
        Node.Active = true;
        CoinEffects.Active = HeartEffects.Active = false;
        ItemIcon.Sprite = sprite;
        ItemIcon.SetNativeSize();
        ItemIcon.Alpha = 1;
        Node.LocalScale = Vector2.One;
        Node.Position = new Vector3(start, Node.Position.Z);

        Motion flight = Motion.Sequence(this);
        if (isSpread)
        {
            start += Aside();
            flight.Then(Node.MoveTo(start, SpreadTime).Eased(Ease.OutSine));
        }
        var end = new Vector2(target.Position.X, target.Position.Y);
        return flight
            .Then(() => ShowEffects(type))
            .Wait(delay)
            .Then(type == CollectAnimType.Other ? Rise(start, end) : Fly(start, end))
            .WhenOver()
            .Then(_ => { Node.Active = false; });
    }

    private static Vector2 Aside()
    {
        (float sin, float cos) = MathF.SinCos(Chance.Looks.Between(0, MathF.Tau));
        return new Vector2(cos, sin) * (SpreadDistance * MathF.Sqrt(Chance.Looks.Share()));
    }

    private void ShowEffects(CollectAnimType type)
    {
        CoinEffects.Active = type == CollectAnimType.Soft;
        HeartEffects.Active = type == CollectAnimType.Lives;
    }

    private Motion Fly(Vector2 start, Vector2 end) => Motion.Sequence()
        .Then(Node.MoveInBowTo((start + end) / 2 + Bow * Vector2.Distance(start, end), end, FlightTime).Eased(Ease.InOutCubic))
        .At(ShrinkStart, Node.ScaleTo(ShrunkScale, FadeStart - ShrinkStart))
        .At(FadeStart, ItemIcon.FadeTo(0, FlightTime - FadeStart));

    /// <summary>Straight up to the target's height, with a little run-up.</summary>
    private Motion Rise(Vector2 start, Vector2 end) => Motion.Sequence()
        .Then(Node.MoveTo(start - new Vector2(0, DipDepth), DipTime))
        .Then(Node.MoveTo(start with { Y = end.Y }, FlightTime - DipTime))
        .At(0, Node.ScaleTo(GrownScale, FlightTime - DipTime))
        .At(ShrinkStart, ItemIcon.FadeTo(0, FadeStart - ShrinkStart))
        .Eased(Ease.OutCubic);
}

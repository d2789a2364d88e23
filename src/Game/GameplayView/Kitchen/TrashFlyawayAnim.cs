using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// What is thrown away flies from the farmer's hand into the bin. Some things have a will of their own and fly off instead; the lid stays closed for them.
/// </summary>
public sealed class TrashFlyawayAnim : BaseFarmComponent
{
    private const float FallDuration = .35f, FallHeight = 110;

    public required TrashPlace TrashPlace { get; init; }

    /// <summary>Shows any dish.</summary>
    public required Template Dish { get; init; }

    /// <summary>Where dishes fall into the bin.</summary>
    public required Node Opening { get; init; }

    public List<FlyawayAnim> FlyawayAnims { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        Listen(TrashPlace.OnUse, use =>
        {
            Node hand = FarmerView.HandOf(level.Farmer, use.Hand);
            if (FlyawayAnims.Find(anim => anim.Matches(use.Dish)) is { } anim) FlyAway(anim, hand);
            else FlyingDish.Throw(Dish, use.Dish, hand, Opening, FallHeight, FallDuration, level);
        });
    }

    private void FlyAway(FlyawayAnim anim, Node hand)
    {
        TrashPlace.OpenBlock++;
        TrashPlace.ForceClose();
        SoundHelper.PlaySound(anim.Sound);
        Node flyer = FlyingDish.Put(anim.Flyer, hand);
        FigurePlayer figure = flyer.Get<FigureView>()!.Player;
        float hesitation = figure.Play(anim.TransitionAnimationName).Duration;
        figure.Queue(anim.FlyawayAnimationName, loop: true);
        Vector3 middle = anim.MiddleFlyawayPos.Position, end = anim.FlyawayPos.Position;
        flyer.MoveInBowTo(new Vector2(middle.X, middle.Y), new Vector2(end.X, end.Y), anim.FlyawayDuration)
            .Eased(Ease.InSine).Delayed(hesitation).On(MotionClock.Manual).OnDone(() =>
            {
                flyer.Destroy();
                TrashPlace.OpenBlock--;
            });
    }

    /// <summary>Something that does not want to be thrown away.</summary>
    public sealed class FlyawayAnim
    {
        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary><see cref="FoodStage.Unknown"/> for any.</summary>
        public FoodStage FoodStage { get; init; } = FoodStage.Unknown;

        /// <summary>A figure.</summary>
        public required Template Flyer { get; init; }

        public required string TransitionAnimationName { get; init; }
        public required string FlyawayAnimationName { get; init; }
        public required SoundClip Sound { get; init; }

        /// <summary>Seconds.</summary>
        public required float FlyawayDuration { get; init; }

        public required Node MiddleFlyawayPos { get; init; }
        public required Node FlyawayPos { get; init; }

        public bool Matches(Dish dish) =>
            dish.BaseFoodName == FoodName && dish.Additives.Count == 0 && (FoodStage == FoodStage.Unknown || FoodStage == dish.BaseFoodStage);
    }
}

using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// What is thrown away flies from the farmer's hand into the bin. Some things have a will of their own and fly off instead; the lid stays closed for them.
/// </summary>
public sealed class TrashFlyawayAnim : BaseFarmComponent
{
    private const float FallDuration = .35f, FallHeight = 110;
    private const int InitialPoolSize = 2;

    private readonly List<TrashFlyaway> _pool = [];

    public required TrashPlace TrashPlace { get; init; }

    /// <summary>Shows any dish.</summary>
    public required Template Dish { get; init; }

    /// <summary>A <see cref="TrashFlyaway"/> for whatever flies off.</summary>
    public required Template Flyaway { get; init; }

    /// <summary>Where dishes fall into the bin.</summary>
    public required Node Opening { get; init; }

    public List<FlyawayAnim> FlyawayAnims { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        for (int i = 0; i < InitialPoolSize; i++) AddFlyaway();
        Listen(TrashPlace.OnUse, use =>
        {
            Node hand = FarmerView.GetHandDishView(level.Farmer, use.Hand).Node;
            if (FlyawayAnims.Find(anim => anim.Matches(use.Dish, level.DishHelper)) is { } anim) FlyAway(anim, hand, use.Hand);
            else FlyingDish.Throw(Dish, use.Dish, hand, Opening, FallHeight, FallDuration, level);
        });
    }

    private void FlyAway(FlyawayAnim anim, Node hand, FarmerHandType side)
    {
        TrashPlace.OpenBlock++;
        TrashPlace.ForceClose();
        SoundHelper.PlaySound(anim.Sound);
        TrashFlyaway flyaway = _pool.Find(static one => !one.IsActive) ?? AddFlyaway();
        flyaway.FlyAway(anim, hand, side == FarmerHandType.Left ? anim.LeftHandFlyawayPos : anim.RightHandFlyawayPos, () => FinishAnim(flyaway));
    }

    private void FinishAnim(TrashFlyaway flyaway)
    {
        flyaway.Clear();
        TrashPlace.OpenBlock--;
    }

    private TrashFlyaway AddFlyaway()
    {
        TrashFlyaway flyaway = Flyaway.Create<TrashFlyaway>()!;
        flyaway.Clear();
        _pool.Add(flyaway);
        return flyaway;
    }

    /// <summary>Something that does not want to be thrown away.</summary>
    public sealed class FlyawayAnim
    {
        public required FoodLevelPair BaseFoodPair { get; init; }

        /// <summary>Whatever lies on it.</summary>
        public List<FoodLevelPair> AdditivesPairs { get; init; } = [];

        /// <summary><see cref="FoodStage.Unknown"/> for any.</summary>
        public FoodStage FoodStage { get; init; } = FoodStage.Unknown;

        /// <summary>Another figure than the template has.</summary>
        public FigureData? Animation { get; init; }

        public string Skin { get; init; } = "";

        /// <summary>How the flight begins.</summary>
        public string TransitionAnimationName { get; init; } = "";

        public required string FlyawayAnimationName { get; init; }
        public required SoundClip Sound { get; init; }

        /// <summary>Seconds.</summary>
        public required float FlyawayDuration { get; init; }

        /// <summary>It flies in a bow that leans towards the middle, not straight through it.</summary>
        public bool UseBezier { get; init; } = true;

        public float Scale { get; init; } = 1;
        public Vector2 DishOffset { get; init; }
        public Node? MiddleFlyawayPos { get; init; }

        /// <summary>Where it goes from the left hand.</summary>
        public required Node LeftHandFlyawayPos { get; init; }

        /// <summary>Where it goes from the right hand.</summary>
        public required Node RightHandFlyawayPos { get; init; }

        public bool Matches(Dish dish, DishHelper dishes) =>
            (FoodStage == FoodStage.Unknown || FoodStage == dish.BaseFoodStage)
            && dishes.DishMatches(BaseFoodPair, AdditivesPairs, dish, ignoreFoodLock: false);
    }
}

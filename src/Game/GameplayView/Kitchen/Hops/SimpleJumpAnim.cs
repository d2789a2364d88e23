using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The short hop with which things of the kitchen answer, all at once or one group after the other.</summary>
public sealed class SimpleJumpAnim : BaseSimpleAnim
{
    private Motion? _motion;

    public enum AnimPlayMode
    {
        Simultaneous = 0,
        Sequential = 1,
    }

    /// <summary>What becomes of a hop that is asked for while another one is on.</summary>
    public enum RepeatTriggerMode
    {
        Ignore = 0,
        Restart = 1,
    }

    /// <summary>When a group stays on the ground.</summary>
    public enum SkipCondition
    {
        None = 0,
        AllPlacesEmpty = 1,
        AllPlacesFull = 2,
        HasFullPlaces = 3,
        HasActiveCookings = 4,
        AllCookingsIdle = 5,
    }

    [NotNullOrEmptyCollection] public List<TargetGroup> TargetGroups { get; init; } = [];
    public float AnimDuration { get; init; } = .5f;
    public float AnimScaleValue { get; init; } = .2f;
    public float JumpHeight { get; init; } = 40;
    public AnimPlayMode PlayMode { get; init; }

    /// <summary>Seconds from one group to the next. One that stays on the ground leaves a gap.</summary>
    public float Interval { get; init; }

    public RepeatTriggerMode RepeatTrigger { get; init; }

    public override void CheckDescription()
    {
        if (TargetGroups.Exists(static group => group.FoodPlaces.Count > 0 && !group.UseFoodPlaces))
            Log.TraceError(FarmLogTag.Behaviour, this, "Collection FoodPlaces in not empty");
        if (TargetGroups.Exists(static group => group.FoodCookings.Count > 0 && !group.UseFoodCookings))
            Log.TraceError(FarmLogTag.Behaviour, this, "Collection FoodCookings in not empty");
    }

    public void TryPlayAnim()
    {
        if (_motion is { IsPlaying: true } && RepeatTrigger == RepeatTriggerMode.Ignore) return;
        Complete();
        _motion = Motion.Sequence(this);
        for (int i = 0; i < TargetGroups.Count; i++)
        {
            if (TargetGroups[i].IsSkipped) continue;
            float start = PlayMode == AnimPlayMode.Sequential ? Interval * i : 0;
            foreach (Node target in TargetGroups[i].Targets) _motion.At(start, Hop(target));
        }
    }

    /// <summary>Everything stands where it stood before.</summary>
    public void Complete() => _motion?.Complete();

    public override void PlayAnim()
    {
        base.PlayAnim();
        TryPlayAnim();
    }

    public override void StopAnim(bool resetAnim = false)
    {
        base.StopAnim(resetAnim);
        Complete();
    }

    private Motion Hop(Node target) =>
        target.JumpLocallyTo(new Vector2(target.LocalPosition.X, target.LocalPosition.Y), JumpHeight, AnimDuration)
            .With(target.PunchScale(new Vector2(AnimScaleValue), AnimDuration, vibrato: 0));

    /// <summary>Things that hop together.</summary>
    public sealed class TargetGroup
    {
        public List<Node> Targets { get; init; } = [];
        public SkipCondition SkipCondition { get; init; }

        /// <summary>What the condition looks at, if it is about places.</summary>
        public List<FoodPlace> FoodPlaces { get; init; } = [];

        /// <summary>What the condition looks at, if it is about machines.</summary>
        public List<FoodCooking> FoodCookings { get; init; } = [];

        public bool UseFoodPlaces => SkipCondition is SkipCondition.AllPlacesEmpty or SkipCondition.AllPlacesFull or SkipCondition.HasFullPlaces;
        public bool UseFoodCookings => SkipCondition is SkipCondition.HasActiveCookings or SkipCondition.AllCookingsIdle;

        /// <summary>It stays on the ground. Nobody sees a group hop that is switched off.</summary>
        public bool IsSkipped => !Targets.Exists(static target => target.ActiveInTree) || SkipCondition switch
        {
            SkipCondition.AllPlacesEmpty => !FoodPlaces.HasFood(),
            SkipCondition.AllPlacesFull => !FoodPlaces.HasOpen(),
            SkipCondition.HasFullPlaces => FoodPlaces.HasFood(),
            SkipCondition.HasActiveCookings => HasActiveCooking,
            SkipCondition.AllCookingsIdle => !HasActiveCooking,
            _ => false,
        };

        private bool HasActiveCooking => FoodCookings.Exists(static cooking => cooking is { IsActiveAndEnabled: true, CanStartCooking: false });
    }
}

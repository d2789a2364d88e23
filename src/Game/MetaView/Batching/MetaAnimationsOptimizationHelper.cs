namespace Tillory.Common.Meta;

/// <summary>
/// Moves the many small figures of the town in turn: in each frame only one group of them, by all the time since its last turn. So they keep their
/// speed and cost a part.
/// </summary>
public sealed class MetaAnimationsOptimizationHelper : GameComponent, IAnimate
{
    private readonly OptimizationGroup[] _optimizationGroups;
    private int _nextOptimizationGroupIndex;

    public MetaAnimationsOptimizationHelper()
    {
        _optimizationGroups = new OptimizationGroup[MetaController.AnimationsOptimizationGroups];
        for (int i = 0; i < _optimizationGroups.Length; i++) _optimizationGroups[i] = new OptimizationGroup();
    }

    public void Animate()
    {
        int turn = Time.Frame % _optimizationGroups.Length;
        for (int i = 0; i < _optimizationGroups.Length; i++) _optimizationGroups[i].Pass(Time.Delta, hasTurn: i == turn);
    }

    /// <summary>From now on the figure no longer moves by itself.</summary>
    public void RegisterAnimation(MetaOptimizedAnimation animation)
    {
        animation.SkeletonAnimation.IsManual = true;
        _optimizationGroups[_nextOptimizationGroupIndex].Animations.Add(animation);
        _nextOptimizationGroupIndex = (_nextOptimizationGroupIndex + 1) % _optimizationGroups.Length;
    }

    public void UnregisterAnimation(MetaOptimizedAnimation animation)
    {
        foreach (OptimizationGroup group in _optimizationGroups) group.Animations.Remove(animation);
    }

    private sealed class OptimizationGroup
    {
        private float _accumulator;

        public List<MetaOptimizedAnimation> Animations { get; } = [];

        public void Pass(float seconds, bool hasTurn)
        {
            _accumulator += seconds;
            if (!hasTurn) return;
            foreach (MetaOptimizedAnimation animation in Animations) animation.Advance(_accumulator);
            _accumulator = 0;
        }
    }
}

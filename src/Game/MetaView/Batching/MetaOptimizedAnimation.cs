namespace Tillory.Common.Meta;

/// <summary>Lets a small figure of the town move only every other frame. Nobody sees the difference.</summary>
public sealed class MetaOptimizedAnimation : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>
{
    public required FigureView SkeletonAnimation { get; init; }

    /// <summary>As the figure itself would, if it is to be seen.</summary>
    public void Advance(float seconds)
    {
        if (SkeletonAnimation.IsActiveAndEnabled) SkeletonAnimation.Player.Advance(seconds * SkeletonAnimation.TimeScale);
    }

    protected override void Begin()
    {
        Town.MetaAnimationsOptimizationHelper.RegisterAnimation(this);
        Destroyed += () => Town.MetaAnimationsOptimizationHelper.UnregisterAnimation(this);
    }
}

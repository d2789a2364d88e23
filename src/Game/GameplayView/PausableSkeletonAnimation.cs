namespace Tillory.Behaviour.Gameplay;

/// <summary>The figure on its object keeps the level's time.</summary>
public sealed class PausableSkeletonAnimation : PausableView
{
    protected override float Speed { set => Get<IFigure>()!.TimeScale = value; }
}

namespace Tillory.Events.Map;

/// <summary>Puts a figure that stands on the map before those that stand higher up, and behind those further down.</summary>
public sealed class AnimationLayerSorter : GameComponent
{
    public required FigureView SkeletonAnimation { get; init; }

    /// <inheritdoc cref="BubblesPool.MinPossibleY"/>
    public int MinPossibleY { get; init; } = -750;

    /// <inheritdoc cref="BubblesPool.MinPossibleY"/>
    public int MaxPossibleY { get; init; } = 750;

    /// <summary>The drawing order at the upper edge.</summary>
    public int MinPossibleSortingLayer { get; init; } = -199;

    public int MaxPossibleSortingLayer { get; init; }

    protected override void OnStarted() =>
        SkeletonAnimation.Order = (int)MapOrder.At(Node.Position.Y, MinPossibleY, MaxPossibleY, MinPossibleSortingLayer, MaxPossibleSortingLayer);
}

using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>The speech bubbles of the whole map. There are as many as were ever seen at once.</summary>
public sealed class BubblesPool : GameComponent
{
    private readonly List<BubbleView> _bubbles = [];

    public required Template BubbleTemplate { get; init; }

    public int InitialPoolSize { get; init; } = 3;

    /// <summary>From the lower edge of the map to the upper one.</summary>
    public int MinPossibleY { get; init; } = -750;

    /// <inheritdoc cref="MinPossibleY"/>
    public int MaxPossibleY { get; init; } = 750;

    /// <summary>The drawing order of a bubble at the upper edge. Those below lie before it, up to <see cref="MaxPossibleSortingLayer"/>.</summary>
    public int MinPossibleSortingLayer { get; init; } = 4000;

    public int MaxPossibleSortingLayer { get; init; } = 4199;

    /// <inheritdoc cref="BubbleView.Show"/>
    public void ShowBubble(Vector3 position, BubbleType type, bool originOnLeft)
    {
        BubbleView bubble = _bubbles.Find(static bubble => !bubble.Node.Active) ?? Add();
        bubble.Node.Position = position;
        float order = MapOrder.At(position.Y, MinPossibleY, MaxPossibleY, MinPossibleSortingLayer, MaxPossibleSortingLayer);
        bubble.Show(type, originOnLeft, (int)MathF.Round(order));
    }

    protected override void OnStarted()
    {
        while (_bubbles.Count < InitialPoolSize) Add().Node.Active = false;
    }

    private BubbleView Add()
    {
        BubbleView bubble = BubbleTemplate.Create<BubbleView>(Node)!;
        _bubbles.Add(bubble);
        return bubble;
    }
}

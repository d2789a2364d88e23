using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>The speech bubbles of the whole map. There are as many as were ever seen at once.</summary>
public sealed class BubblesPool : GameComponent
{
    private readonly List<BubbleView> _bubbles = [];

    public required Template BubbleTemplate { get; init; }

    public int InitialPoolSize { get; init; } = 3;

    /// <param name="isOnLeft">The bubble lies to the left of who speaks.</param>
    public void ShowBubble(Vector3 position, bool isOnLeft)
    {
        BubbleView bubble = _bubbles.Find(static bubble => !bubble.Node.Active) ?? Add();
        bubble.Node.Position = position;
        bubble.Show(isOnLeft);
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

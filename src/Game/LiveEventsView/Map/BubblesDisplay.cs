namespace Tillory.Events.Map;

/// <summary>Somebody at a place says now and then what they wait for, or how they feel.</summary>
public sealed class BubblesDisplay : GameComponent, IUpdate
{
    private float _timer;
    private bool _showing;
    private BubbleType _bubbleType;

    /// <summary>Where bubbles can come up: each beside what stands in the middle.</summary>
    public required List<Node> Positions { get; init; }

    /// <summary>Seconds between two.</summary>
    public float MinDelay { get; init; } = 3;

    public float MaxDelay { get; init; } = 10;

    private BubblesPool Pool => field ??= Node.GetAbove<BubblesPool>()!;

    public void StartLoop(BubbleType type)
    {
        _bubbleType = type;
        _showing = true;
        _timer = Chance.Looks.Between(0, MaxDelay);
    }

    public void Update()
    {
        if (!_showing) return;
        _timer -= Time.Delta;
        if (_timer > 0) return;
        _timer = Chance.Looks.Between(MinDelay, MaxDelay);
        Node speaker = Positions[Chance.Looks.Next(Positions.Count)];
        Pool.ShowBubble(speaker.Position, _bubbleType, originOnLeft: speaker.LocalPosition.X < 0);
    }
}

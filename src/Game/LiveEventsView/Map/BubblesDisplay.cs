namespace Tillory.Events.Map;

/// <summary>Somebody at the next place says now and then what they are waiting for.</summary>
public sealed class BubblesDisplay : GameComponent, IUpdate
{
    private float _timer;
    private bool _showing;

    /// <summary>Where bubbles can come up: each beside what stands in the middle.</summary>
    public required List<Node> Positions { get; init; }

    /// <summary>Seconds between two.</summary>
    public float MinDelay { get; init; } = 3;

    public float MaxDelay { get; init; } = 10;

    private BubblesPool Pool => field ??= Node.GetAbove<BubblesPool>()!;

    public void StartLoop()
    {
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
        Pool.ShowBubble(speaker.Position, isOnLeft: speaker.LocalPosition.X < 0);
    }
}

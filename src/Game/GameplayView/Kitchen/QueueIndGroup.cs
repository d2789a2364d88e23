namespace Tillory.Behaviour.Gameplay;

/// <summary>Marks for the taps that the farmer has still to answer at the station above this object.</summary>
public sealed class QueueIndGroup : BaseFarmComponent
{
    private int _count;

    /// <summary>The first one for one tap, the second for two. More taps than that are counted but not shown.</summary>
    [NotNullOrEmptyCollection] public List<Node> Indicators { get; init; } = [];

    /// <summary>Answers each tap that counts.</summary>
    public SoundClip? Sound { get; init; }

    /// <summary>Answers a tap that is one too many.</summary>
    public required RefusalSign Refusal { get; init; }

    protected override void InitInternal(Level level)
    {
        Show();
        BaseFarmerPOI station = Node.GetAbove<BaseFarmerPOI>()!;
        Listen(station.OnQueueIndChanged, OnQueueIndChanged);
        Listen(station.OnTapRefused, Refusal.Show);
    }

    private void OnQueueIndChanged(bool isQueued)
    {
        _count = Math.Max(0, _count + (isQueued ? 1 : -1));
        Show();
        if (isQueued && Sound != null) SoundHelper.PlaySound(Sound);
    }

    private void Show()
    {
        for (int i = 0; i < Indicators.Count; i++) Indicators[i].Active = i + 1 == Math.Min(_count, Indicators.Count);
    }
}

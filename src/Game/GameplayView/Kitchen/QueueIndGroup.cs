using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Marks for the taps that the farmer has still to answer at the station above this object.</summary>
public sealed class QueueIndGroup : BaseFarmComponent
{
    private const float ShakeTime = .45f;

    private static readonly Vector2 ShakeStrength = new(22, 0);

    private Motion? _shake;
    private int _count;

    /// <summary>The first one for one tap, the second for two. More taps than that are counted but not shown.</summary>
    [NotNullOrEmptyCollection] public List<Node> Indicators { get; init; } = [];

    /// <summary>Answers each tap that counts.</summary>
    public SoundClip? Sound { get; init; }

    /// <summary>Answers a tap that is one too many, with a shake of the head.</summary>
    public required RefusalSign Refusal { get; init; }

    public SoundClip? RefusalSound { get; init; }

    protected override void InitInternal(Level level)
    {
        Show();
        BaseFarmerPOI station = Node.GetAbove<BaseFarmerPOI>()!;
        Listen(station.OnQueueIndChanged, OnQueueIndChanged);
        Listen(station.OnTapRefused, Refuse);
    }

    private void OnQueueIndChanged(bool isQueued)
    {
        _count = Math.Max(0, _count + (isQueued ? 1 : -1));
        Show();
        if (isQueued && Sound != null) SoundHelper.PlaySound(Sound);
    }

    private void Refuse()
    {
        _shake?.Complete();
        _shake = Node.ShakePlace(ShakeStrength, ShakeTime, randomness: 0).OwnedBy(this);
        Refusal.Show();
        if (RefusalSound != null) SoundHelper.PlaySound(RefusalSound);
    }

    private void Show()
    {
        for (int i = 0; i < Indicators.Count; i++) Indicators[i].Active = i + 1 == Math.Min(_count, Indicators.Count);
    }
}

namespace Tillory.Common;

/// <summary>A reward on its way to the player. It waits in the saved game until it is paid, so that a game that ends meanwhile pays it in the menu.</summary>
public sealed class OwedReward
{
    private readonly string _id, _source;
    private readonly RewardController _rewards;
    private readonly IRewardProcessor _processor;
    private bool _isHandedOver;

    /// <param name="id">Names it in the saved game, where it may wait already.</param>
    /// <param name="source">What it is for, for analytics.</param>
    /// <param name="info">May be empty: then nothing is owed.</param>
    public OwedReward(string id, string source, RewardInfo info, RewardController rewards, IRewardProcessor processor)
    {
        _id = id;
        _source = source;
        Info = info;
        _rewards = rewards;
        _processor = processor;
        if (!info.IsEmpty && !rewards.PendingRewardIds.Contains(id)) rewards.SetPendingRewardInfo(id, info);
    }

    public RewardInfo Info { get; private set; }

    public bool IsDoubled { get; private set; }

    /// <summary>The menu pays whatever waits there when the player comes home, and asks nobody.</summary>
    private bool IsPaid => _isHandedOver || !_rewards.PendingRewardIds.Contains(_id);

    public void Pay()
    {
        if (Info.IsEmpty || IsPaid) return;
        _isHandedOver = true;
        using UnsaveGroup group = _rewards.Owner.BeginUnsaveGroup(saveAnyways: false);
        _processor.ApplyReward(Info, _source);
        _rewards.ResetPendingRewardInfo(_id);
    }

    /// <summary>Twice as much of everything but suns. What was paid already gets its second half at once.</summary>
    public void Double()
    {
        if (IsDoubled || Info.IsEmpty) return;
        IsDoubled = true;
        RewardInfo half = Info.Clone();
        half.Suns = 0;
        Info *= 2;
        Info.Suns /= 2;
        using UnsaveGroup group = _rewards.Owner.BeginUnsaveGroup(saveAnyways: false);
        if (IsPaid)
        {
            _processor.ApplyReward(half, _source);
            return;
        }
        _rewards.ResetPendingRewardInfo(_id);
        _rewards.SetPendingRewardInfo(_id, Info);
    }
}

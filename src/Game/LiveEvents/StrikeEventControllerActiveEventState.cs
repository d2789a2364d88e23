namespace Tillory.Core.Controller.State;

/// <summary>The event of levels in a row that runs now.</summary>
public sealed class StrikeEventControllerActiveEventState : XmlNodeSerializable<StrikeEventControllerActiveEventState>
{
    [Saved("id")] public string EventId { get; set; } = "";
    [Saved("level_index")] public int LevelIndex { get; set; }

    /// <summary>The furthest that the player has come since the game was started.</summary>
    public int MaxLevelIndex { get; set; }

    /// <summary>A level of the event is being played.</summary>
    [Saved("level_started")] public bool LevelStarted { get; set; }

    /// <summary>How often the player has begun at the first level.</summary>
    [Saved("tries")] public int Tries { get; set; }

    [Saved("need_show_start_window")] public bool NeedShowStartEventWindowOnMeta { get; set; }
    [Saved("finish_reason", AsNumber = true)] public StrikeEventFinishReason EventFinishReason { get; set; }
    [Saved("finish_window_shown")] public bool EventFinishedWindowShown { get; set; }
    [Saved("start_time")] public DateTime StartTime { get; set; }
    [Saved("need_claim_reward")] public bool NeedClaimReward { get; set; }

    /// <summary>The last reward as it was when the event began: the config may change.</summary>
    [Saved("saved_reward")] public RewardInfo? SavedReward { get; set; }

    /// <summary>Lost tries, by the index of the level.</summary>
    [Saved("level")] public Dictionary<string, int> LevelTries { get; private set; } = [];

    public bool IsStateInvalid => EventId.Length == 0;

    public void OnLoaded() => SavedReward ??= new RewardInfo();
}

namespace Tillory.Core.Controller.State;

/// <summary>How far the player is in the event that collects suns.</summary>
public sealed class EndlessGameplayControllerState : XmlNodeSerializable<EndlessGameplayControllerState>
{
    [Saved("active")] public bool IsActive { get; set; }

    /// <summary>Towards the current pumpkin.</summary>
    [Saved("suns")] public int Suns { get; set; }

    [Saved("total_suns")] public int TotalSuns { get; set; }
    [Saved("pumpkin")] public int PumpkinIndex { get; set; }

    /// <summary>Within the current pumpkin.</summary>
    [Saved("stage")] public int StageIndex { get; set; }

    [Saved("pumpkins_completed")] public int PumpkinsCompleted { get; set; }
    [Saved("first_level_won")] public bool FirstEndlessLevelWon { get; set; }
    [Saved("first_window_shown")] public bool FirstInProgressWindowShown { get; set; }
    [Saved("need_show_start")] public bool NeedShowEventStartedWindow { get; set; }
    [Saved("need_show_finish")] public bool NeedShowEventFinishedWindow { get; set; }
    [Saved("need_give_finish_reward")] public bool NeedGiveEventFinishedReward { get; set; }
}

/*
 * Keeps the progress of the endless event and the windows and reward still due, as plain values.
 * It holds no rules of its own: counters and flags are set from outside, and nothing here keeps
 * them in step with each other. Load and Save must use the same attribute names, some of which are
 * shorter than the properties.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>How far the player is in the event that collects suns.</summary>
public sealed class EndlessGameplayControllerState : XmlNodeSerializable<EndlessGameplayControllerState>
{
    public bool IsActive { get; set; }

    /// <summary>Towards the current pumpkin.</summary>
    public int Suns { get; set; }

    /// <summary>
    /// Stored apart from Suns, not worked out from it, so code that adds suns has to update both.
    /// </summary>
    public int TotalSuns { get; set; }
    public int PumpkinIndex { get; set; }

    /// <summary>Within the current pumpkin.</summary>
    public int StageIndex { get; set; }

    /// <summary>
    /// Kept separately from PumpkinIndex; changing one does not move the other.
    /// </summary>
    public int PumpkinsCompleted { get; set; }
    public bool FirstEndlessLevelWon { get; set; }
    public bool FirstInProgressWindowShown { get; set; }
    /// <summary>
    /// These three flags are saved, so a window or reward still due is remembered after a restart.
    /// Whoever deals with one must clear it.
    /// </summary>
    public bool NeedShowEventStartedWindow { get; set; }
    public bool NeedShowEventFinishedWindow { get; set; }
    public bool NeedGiveEventFinishedReward { get; set; }

    public EndlessGameplayControllerState Load(XmlNode node)
    {
        // Each missing attribute gives false or 0, so an empty node yields the same state as a new
        // object.
        IsActive = node.GetAttrValue("active", false);
        Suns = node.GetAttrValue("suns", 0);
        TotalSuns = node.GetAttrValue("total_suns", 0);
        PumpkinIndex = node.GetAttrValue("pumpkin", 0);
        StageIndex = node.GetAttrValue("stage", 0);
        PumpkinsCompleted = node.GetAttrValue("pumpkins_completed", 0);
        FirstEndlessLevelWon = node.GetAttrValue("first_level_won", false);
        FirstInProgressWindowShown = node.GetAttrValue("first_window_shown", false);
        NeedShowEventStartedWindow = node.GetAttrValue("need_show_start", false);
        NeedShowEventFinishedWindow = node.GetAttrValue("need_show_finish", false);
        NeedGiveEventFinishedReward = node.GetAttrValue("need_give_finish_reward", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("active", IsActive);
        element.AddAttrValue("suns", Suns);
        element.AddAttrValue("total_suns", TotalSuns);
        element.AddAttrValue("pumpkin", PumpkinIndex);
        element.AddAttrValue("stage", StageIndex);
        element.AddAttrValue("pumpkins_completed", PumpkinsCompleted);
        element.AddAttrValue("first_level_won", FirstEndlessLevelWon);
        element.AddAttrValue("first_window_shown", FirstInProgressWindowShown);
        element.AddAttrValue("need_show_start", NeedShowEventStartedWindow);
        element.AddAttrValue("need_show_finish", NeedShowEventFinishedWindow);
        element.AddAttrValue("need_give_finish_reward", NeedGiveEventFinishedReward);
    }
}

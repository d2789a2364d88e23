/*
 * Holds everything about one run of the event: its place in the levels, tries, windows still to be
 * shown, and the reward. The id decides whether the state counts at all, and the owning state
 * checks that after loading and before saving. Load and Save mirror each other attribute by
 * attribute, with the reward and the tries in child nodes.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The event of levels in a row that runs now.</summary>
public sealed class StrikeEventControllerActiveEventState : XmlNodeSerializable<StrikeEventControllerActiveEventState>
{
    public string EventId { get; set; } = "";
    public int LevelIndex { get; set; }

    /// <summary>A level of the event is being played.</summary>
    public bool LevelStarted { get; set; }

    /// <summary>How often the player has begun at the first level.</summary>
    public int Tries { get; set; }

    /// <summary>
    /// Saved with the rest, so that a window still due is not lost when the game closes.
    /// </summary>
    public bool NeedShowStartEventWindowOnMeta { get; set; }
    public StrikeEventFinishReason EventFinishReason { get; set; }
    public bool EventFinishedWindowShown { get; set; }
    public DateTime StartTime { get; set; }
    public bool NeedClaimReward { get; set; }

    /// <summary>The last reward as it was when the event began: the config may change.</summary>
    public RewardInfo? SavedReward { get; set; }

    /// <summary>Lost tries, by the index of the level.</summary>
    public Dictionary<string, int> LevelTries { get; private set; } = [];

    /// <summary>
    /// A new object is invalid until it gets an id. Loading from a node without one gives the same
    /// result, which is how an absent event is recognised.
    /// </summary>
    public bool IsStateInvalid => EventId.Length == 0;

    public StrikeEventControllerActiveEventState Load(XmlNode node)
    {
        EventId = node.GetAttrValue("id", "");
        LevelIndex = node.GetAttrValue("level_index", 0);
        LevelStarted = node.GetAttrValue("level_started", false);
        Tries = node.GetAttrValue("tries", 0);
        NeedShowStartEventWindowOnMeta = node.GetAttrValue("need_show_start_window", false);
        // The reason is stored as a number, so renumbering the enum would change the meaning of
        // existing saves. The cast does not check that the number names a member.
        EventFinishReason = (StrikeEventFinishReason)node.GetAttrValue("finish_reason", 0);
        EventFinishedWindowShown = node.GetAttrValue("finish_window_shown", false);
        StartTime = node.GetAttrValue("start_time", DateTime.MinValue);
        NeedClaimReward = node.GetAttrValue("need_claim_reward", false);
        SavedReward = node.LoadFromXPath("saved_reward", new RewardInfo());
        // Replaces the dictionary, so a reference kept from before the load no longer follows this
        // state.
        LevelTries = node.LoadNodeDict("level", 0);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("id", EventId);
        element.AddAttrValue("level_index", LevelIndex);
        element.AddAttrValue("level_started", LevelStarted);
        element.AddAttrValue("tries", Tries);
        element.AddAttrValue("need_show_start_window", NeedShowStartEventWindowOnMeta);
        element.AddAttrValue("finish_reason", (int)EventFinishReason);
        element.AddAttrValue("finish_window_shown", EventFinishedWindowShown);
        element.AddAttrValue("start_time", StartTime);
        element.AddAttrValue("need_claim_reward", NeedClaimReward);
        // Without a reward no child is written at all.
        if (SavedReward != null) element.SaveToNewChild("saved_reward", SavedReward);
        element.SaveNodeDict("level", LevelTries);
    }
}

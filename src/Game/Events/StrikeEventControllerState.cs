/*
 * Keeps at most one running event, next to the lists of finished events and tutorials. The running
 * one is created and dropped only through the methods here or by Load, and null means that none
 * runs.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The event of levels in a row: the one that runs, and what is behind the player.</summary>
public sealed class StrikeEventControllerState : XmlNodeSerializable<StrikeEventControllerState>
{
    public StrikeEventControllerActiveEventState? ActiveEventState { get; private set; }
    public bool NeedShowStartHelpWindow { get; set; }

    /// <summary>In the order in which they ended.</summary>
    public List<string> FinishedIds { get; private set; } = [];

    public List<string> FinishedTutorials { get; private set; } = [];

    /// <summary>
    /// Starts from nothing: the progress of an event still running is replaced.
    /// </summary>
    public void CreateActiveEventState(string eventId) => ActiveEventState = new StrikeEventControllerActiveEventState { EventId = eventId };

    /// <summary>
    /// Does not touch FinishedIds, so the caller has to record the id, and read what it still
    /// needs, before this call.
    /// </summary>
    public void ResetActiveEventState() => ActiveEventState = null;

    public StrikeEventControllerState Load(XmlNode node)
    {
        // Loads into an empty state first; if no id comes out of it, there is no running event and
        // null is kept.
        StrikeEventControllerActiveEventState active = node.LoadFromXPath("active_state", new StrikeEventControllerActiveEventState())!;
        ActiveEventState = active.IsStateInvalid ? null : active;
        NeedShowStartHelpWindow = node.GetAttrValue("need_show_help", false);
        FinishedIds = node.LoadNodeList("finished_ids", "id");
        FinishedTutorials = node.LoadNodeList("finished_tutorials", "name");
        return this;
    }

    public void Save(XmlElement element)
    {
        if (ActiveEventState is { IsStateInvalid: false }) element.SaveToNewChild("active_state", ActiveEventState);
        element.AddAttrValue("need_show_help", NeedShowStartHelpWindow);
        element.SaveNodeList("finished_ids", "id", FinishedIds);
        element.SaveNodeList("finished_tutorials", "name", FinishedTutorials);
    }
}

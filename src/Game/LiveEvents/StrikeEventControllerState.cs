namespace Tillory.Core.Controller.State;

/// <summary>The event of levels in a row: the one that runs, and what is behind the player.</summary>
public sealed class StrikeEventControllerState : XmlNodeSerializable<StrikeEventControllerState>
{
    /// <summary>One without an id is none.</summary>
    [Saved("active_state")]
    public StrikeEventControllerActiveEventState? ActiveEventState { get; private set => field = value is { IsStateInvalid: false } ? value : null; }

    [Saved("need_show_help")] public bool NeedShowStartHelpWindow { get; set; }

    /// <summary>In the order in which they ended.</summary>
    [Saved("finished_ids", Item = "id")] public List<string> FinishedIds { get; private set; } = [];

    [Saved("finished_tutorials", Item = "name")] public List<string> FinishedTutorials { get; private set; } = [];

    public void CreateActiveEventState(string eventId) => ActiveEventState = new StrikeEventControllerActiveEventState { EventId = eventId };

    public void ResetActiveEventState() => ActiveEventState = null;
}

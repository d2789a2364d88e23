namespace Tillory.Core.Controller;

/// <summary>The event of levels to be won in a row.</summary>
public sealed class StrikeEventController(
    ISavedGame owner, IConfigsLoader configs, TimeController time, ProgressController progress, NotificationsController notifications,
    TutorialController tutorial)
    : RecordController<StrikeEventControllerState>(owner)
{
    public override string Name => "strike_event";

    public EventBus<StrikeEventFinishReason> OnEventFinished { get; } = new();

    /// <summary>There is one, and it is not over.</summary>
    public bool ActiveEventIsPlayable => false;

    public TimeDelta EventTimeLeft => TimeDelta.Zero;

    public bool HasActiveEvent => Saved.ActiveEventState != null;

    /// <summary>The event has a look and a scene of its own.</summary>
    public bool ActiveEventHasCustomView => false;

    /// <summary>The event's level that the player has come to; null without an event.</summary>
    public StrikeEventLevelInfo? ActiveEventCurLevelInfo => null;

    /// <inheritdoc cref="ActiveEventCurLevelInfo"/>
    public LevelId? ActiveEventCurLevelId => null;

    public IReadOnlyList<string> GetActiveEventVisitors() => [];
}

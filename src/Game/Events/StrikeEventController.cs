using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>The event of levels to be won in a row.</summary>
public sealed class StrikeEventController(
    GameState owner, IConfigsLoader configs, TimeController time, ProgressController progress, NotificationsController notifications,
    TutorialController tutorial)
    : RecordController<StrikeEventControllerState>(owner)
{
    public override string Name => "strike_event";

    public bool HasActiveEvent => Saved.ActiveEventState != null;
}

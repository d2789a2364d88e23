/*
 * Shows the number of the next level and opens its play window on a click; the button hides once
 * the event finishes, even while the map is open.
 */
using System.Globalization;

namespace Tillory.Events.Map;

/// <summary>Leads to the next level of the road, as long as there is one.</summary>
public sealed class StrikeEventPlayButton : BaseGameComponent<StrikeEventMetaStarter>
{
    public required Node Root { get; init; }
    public required Button Button { get; init; }
    public required Label Text { get; init; }

    protected override void InitInternal(StrikeEventMetaStarter starter)
    {
        StrikeEventController strikeEvent = GameState.Instance.StrikeEventController;
        Root.Active = strikeEvent.ActiveEventIsPlayable;
        // Levels count from 0 but are shown from 1: index 0 reads "1".
        Text.Text = (strikeEvent.ActiveEventCurLevelIndex + 1).ToString(CultureInfo.InvariantCulture);
        Listen(strikeEvent.OnEventFinished, _ => Root.Active = false);
        Listen(Button, () =>
        {
            // Without a current level a click does nothing.
            if (strikeEvent.ActiveEventCurLevelId is { } level) starter.WindowsHelper.TryShowPlayWindow(level);
        });
    }
}

/*
 * A click opens the help window through the starter's window helper, and the handler does not wait
 * for it.
 */
namespace Tillory.Events.Map;

/// <summary>Tells the rules of the road.</summary>
public sealed class StrikeEventHelpButton : BaseGameComponent<StrikeEventMetaStarter>
{
    public required Button Button { get; init; }

    protected override void InitInternal(StrikeEventMetaStarter starter) =>
        Listen(Button, () => starter.WindowsHelper.TryShowStrikeEventHelpWindowAsync().Forget(this));
}

/*
 * Shows the event's remaining time, rewritten at each tick of the shared timer. Whether the scene
 * suits is decided once in OnSceneLoad; whether the event is still playable is asked at each
 * showing. The guards sit in Show and ForceShow because the bar calls these on all its parts
 * alike.
 */
namespace Tillory.Ui;

/// <summary>The time left of the event of levels to be won in a row; only on its map.</summary>
public sealed class StrikeEventTimerView : BaseCommonUiComponent, IUpdate
{
    private bool _canBeShown;

    public required LocaleTextDynamic TimerText { get; init; }

    private static StrikeEventController Event => GameState.Instance.StrikeEventController;

    private bool CanShow => _canBeShown && Event.ActiveEventIsPlayable;

    public void Update()
    {
        if (TimerUpdater.Instance.ShouldTick) ShowTime();
    }

    public override void OnSceneLoad(SceneName sceneName)
    {
        _canBeShown = sceneName.Type == SceneType.StrikeEvent && Event.ActiveEventIsPlayable;
        ShowTime();
        if (!_canBeShown) ForceHide();
    }

    public override void Show()
    {
        if (CanShow) base.Show();
    }

    public override void ForceShow()
    {
        if (CanShow) base.ForceShow();
    }

    public override void OnAnyWindowShownChanged(bool isAnyWindowShown) { }

    /// <summary>
    /// Slides the plate out if the event ends while the player is looking at its map.
    /// </summary>
    protected override void OnStarted() => Listen(Event.OnEventFinished, _ => Hide());

    private void ShowTime()
    {
        if (_canBeShown) TimerText.SetTimeLeft(Event.EventTimeLeft);
    }
}

namespace Tillory.Events.Windows;

/// <summary>Tells of a road: that it is open, how it works, and that it has ended.</summary>
[WindowContent(WindowContentType.StrikeMeta)]
public sealed class StrikeEventWindow : BaseWindow, IUpdate
{
    private const string TextId = "MainMenu.StrikeEventWindow.";

    private StrikeEventController _strikeEvent = null!;
    private bool _isOpenForHelp, _exitToMetaOnHide;

    public required Image Icon { get; init; }
    public required Sprite StartIcon { get; init; }
    public required Sprite FinishIcon { get; init; }
    public required LocaleTextDynamic DescText { get; init; }
    public required Node TimerRoot { get; init; }
    public required LocaleTextDynamic TimerText { get; init; }
    public required Button PlayButton { get; init; }
    public required Button ContinueButton { get; init; }
    public required Button HelpOpenButton { get; init; }

    /// <summary>Everything but the rules.</summary>
    public required Node BaseView { get; init; }

    public required EventHelpScreen HelpView { get; init; }

    public void InitStarted(StrikeEventController strikeEvent) => Show(strikeEvent, isStart: true);

    /// <param name="exitToMetaOnHide">The window leads to the menu.</param>
    public void InitFinished(bool exitToMetaOnHide, StrikeEventController strikeEvent)
    {
        _exitToMetaOnHide = exitToMetaOnHide;
        strikeEvent.SetEventFinishedWindowShown();
        Show(strikeEvent, isStart: false);
    }

    /// <summary>Tells only the rules.</summary>
    public void InitHelpScreen(StrikeEventController strikeEvent)
    {
        _isOpenForHelp = true;
        Show(strikeEvent, isStart: true);
    }

    public void Update()
    {
        if (TimerUpdater.Instance.ShouldTick && _strikeEvent != null) TimerText.SetTimeLeft(_strikeEvent.EventTimeLeft);
    }

    public override void OnShown()
    {
        if (_isOpenForHelp) ShowRules();
    }

    public override void OnHide()
    {
        // The back button, too, closes the rules first.
        if (HelpView.IsShown && !_isOpenForHelp)
        {
            HelpView.Hide();
            return;
        }
        base.OnHide();
        if (_exitToMetaOnHide) FarmContext.Instance.LoadingService.LoadMainMenu();
        _exitToMetaOnHide = false;
    }

    public override void Deinit()
    {
        _isOpenForHelp = _exitToMetaOnHide = false;
        HelpView.Hide();
    }

    /// <summary>Whoever has read them here is not told them again on the map.</summary>
    private void ShowRules()
    {
        if (_strikeEvent.NeedShowStartHelpWindow) _strikeEvent.ResetNeedShowEventHelp();
        HelpView.Show();
    }

    private void Show(StrikeEventController strikeEvent, bool isStart)
    {
        _strikeEvent = strikeEvent;
        HelpView.Hide();
        BaseView.Active = !_isOpenForHelp;
        Icon.Sprite = isStart ? StartIcon : FinishIcon;
        DescText.SetText(TextId + (isStart ? "StartDesc" : "FinishDesc"));
        TimerText.SetTimeLeft(strikeEvent.EventTimeLeft);
        TimerRoot.Active = PlayButton.Node.Active = HelpOpenButton.Node.Active = isStart;
        ContinueButton.Node.Active = !isStart;
        Listen(PlayButton, () =>
        {
            OnHide();
            FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
        });
        Listen(ContinueButton, OnHide);
        Listen(HelpOpenButton, ShowRules);
        foreach (Button button in HelpView.HideButtons) Listen(button, OnHide);
        Controller.Show();
    }
}

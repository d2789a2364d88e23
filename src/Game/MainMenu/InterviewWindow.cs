namespace Tillory.MainMenu;

/// <summary>Asks once whether the player would answer some questions in the web.</summary>
[WindowContent(WindowContentType.Interview)]
public sealed class InterviewWindow : BaseWindow
{
    private bool _isOpened;

    public required Button ShowButton { get; init; }
    public required Button DeclineButton { get; init; }

    public void Init(InterviewInfo interview, BaseWindowsHelper windows, InterviewController interviews)
    {
        interviews.MarkInterviewPassed(interview);
        _isOpened = false;
        Listen(ShowButton, () =>
        {
            _isOpened = true;
            Links.OpenPage(interview.Url);
            OnHide();
            windows.TryShowInformationWindow("MainMenu.InterviewWindow.Thanks.Title", "MainMenu.InterviewWindow.Thanks.Message");
        });
        Listen(DeclineButton, OnHide);
        Controller.Show();
    }

    public override void OnHide()
    {
        EventManager.Fire<IAnalyticsEvent>(new InterviewWindowShown(_isOpened));
        base.OnHide();
    }
}

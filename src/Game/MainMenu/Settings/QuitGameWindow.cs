namespace Tillory.MainMenu;

[WindowContent(WindowContentType.QuitGame)]
public sealed class QuitGameWindow : BaseWindow, IUpdate
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }

    public void Init()
    {
        Update();
        Listen(ConfirmButton, App.Quit);
        Listen(CancelButton, OnHide);
        Controller.Show();
    }

    /// <summary>The player may make room on the disk while the window is open.</summary>
    public void Update() =>
        MessageText.SetText(GameState.Instance.IsSaveFailing ? "MainMenu.SaveWarning.NotSaved" : "MainMenu.QuitGameWindow.Message");
}

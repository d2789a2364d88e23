namespace Tillory.MainMenu;

[WindowContent(WindowContentType.QuitGame)]
public sealed class QuitGameWindow : BaseWindow
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }

    public void Init()
    {
        MessageText.SetText(GameState.Instance.IsSaveFailing ? "MainMenu.SaveWarning.NotSaved" : "MainMenu.QuitGameWindow.Message");
        Listen(ConfirmButton, App.Quit);
        Listen(CancelButton, OnHide);
        Controller.Show();
    }
}

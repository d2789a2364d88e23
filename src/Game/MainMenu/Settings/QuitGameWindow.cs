namespace Tillory.MainMenu;

[WindowContent(WindowContentType.QuitGame)]
public sealed class QuitGameWindow : BaseWindow
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }

    public void Init()
    {
        Listen(ConfirmButton, App.Quit);
        Listen(CancelButton, OnHide);
        Controller.Show();
    }
}

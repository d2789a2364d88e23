namespace Tillory.MainMenu;

public sealed class QuitGameWindow : BaseWindow
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }

    public void Init()
    {
        ConfirmButton.Clicked += App.Quit;
        CancelButton.Clicked += OnHide;
        Controller.Show();
    }

    public override void Deinit()
    {
        ConfirmButton.RemoveAllListeners();
        CancelButton.RemoveAllListeners();
    }
}

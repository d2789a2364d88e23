namespace Tillory.MainMenu;

public sealed class LogoutWarningWindow : BaseWindow
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }

    public void Init(BaseWindowsHelper windows, CloudController cloud)
    {
        ConfirmButton.Clicked += () =>
        {
            windows.HideAllWindows(force: false);
            windows.TryShowBlockingLoginWindow();
            cloud.AuthorizedLogout();
        };
        CancelButton.Clicked += OnHide;
        Controller.Show();
    }

    public override void Deinit()
    {
        ConfirmButton.RemoveAllListeners();
        CancelButton.RemoveAllListeners();
    }
}

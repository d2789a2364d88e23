/*
 * Asks before an authorized logout, and does nothing but hide when the player cancels.
 */
namespace Tillory.MainMenu;

[WindowContent(WindowContentType.Login)]
public sealed class LogoutWarningWindow : BaseWindow
{
    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }

    public void Init(BaseWindowsHelper windows, CloudController cloud)
    {
        Listen(ConfirmButton, () =>
        {
            // Comes first, because after the next line it would meet the blocking login window as
            // well.
            windows.HideAllWindows(force: false);
            windows.TryShowBlockingLoginWindow();
            cloud.AuthorizedLogout();
        });
        Listen(CancelButton, OnHide);
        Controller.Show();
    }
}

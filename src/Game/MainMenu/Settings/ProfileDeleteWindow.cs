/*
 * Leads through three views, of which ShowOnly keeps one active: first warning, last warning,
 * completion. Accepting the last warning sends a request to support; once it is sent, the
 * completion view offers a button that logs the player out, and otherwise the window hides and a
 * connection error is shown. The code here does not delete the account itself. Deinit sets
 * _windows to null, which tells SendRequest that the window closed while it waited.
 */
namespace Tillory.MainMenu;

/// <summary>Asks twice before it asks our support to delete the player's account.</summary>
[WindowContent(WindowContentType.ProfileDelete)]
public sealed class ProfileDeleteWindow : BaseWindow
{
    private const string RequestTitle = "Delete account", RequestMessage = "Delete account";

    private BaseWindowsHelper? _windows;

    public required Node FirstWarningRoot { get; init; }
    public required Button CancelFirstWarningButton { get; init; }
    public required Button AcceptFirstWarningButton { get; init; }
    public required Node LastWarningRoot { get; init; }

    /// <summary>They make room for <see cref="LoadingAnimRoot"/>.</summary>
    public required Node LastWarningButtons { get; init; }

    public required Button CancelLastWarningButton { get; init; }
    public required Button AcceptLastWarningButton { get; init; }
    public required Node LoadingAnimRoot { get; init; }
    public required Node CompleteRoot { get; init; }
    public required Button CompleteButton { get; init; }

    public void Init(BaseWindowsHelper windows, CloudController cloud, HelpshiftController support)
    {
        _windows = windows;
        Listen(CancelFirstWarningButton, OnHide);
        Listen(AcceptFirstWarningButton, () => ShowOnly(LastWarningRoot));
        Listen(CancelLastWarningButton, OnHide);
        Listen(AcceptLastWarningButton, () => SendRequest(support).Forget(this));
        Listen(CompleteButton, () =>
        {
            cloud.AuthorizedLogout();
            OnHide();
        });
        // Both parts are set before the window shows, so it begins at the first warning with its
        // buttons in place, however it was left.
        ShowWaiting(false);
        ShowOnly(FirstWarningRoot);
        Controller.Show();
    }

    public override void Deinit() => _windows = null;

    private async Task SendRequest(HelpshiftController support)
    {
        ShowWaiting(true);
        // When CanDeleteProfile is false no issue is created, and that counts as not sent, so the
        // player sees the same connection error.
        bool isSent = support.CanDeleteProfile && await support.CreateIssue(RequestTitle, RequestMessage);
        ShowWaiting(false);
        if (_windows is not { } windows) return;   // closed meanwhile
        if (isSent)
        {
            ShowOnly(CompleteRoot);
            return;
        }
        // The error window is opened through the local variable, which still holds if hiding leads
        // to Deinit and clears the field.
        OnHide();
        windows.TryShowConnectionErrorWindow();
    }

    private void ShowWaiting(bool isWaiting)
    {
        LoadingAnimRoot.Active = isWaiting;
        LastWarningButtons.Active = !isWaiting;
    }

    private void ShowOnly(Node view)
    {
        foreach (Node each in (Node[])[FirstWarningRoot, LastWarningRoot, CompleteRoot]) each.Active = each == view;
    }
}

/*
 * Shows the player's id and a button to the privacy policy, each of them hidden when its string is
 * empty.
 */
namespace Tillory.MainMenu;

[WindowContent(WindowContentType.MainMenu)]
public sealed class AboutWindow : BaseWindow
{
    public required Button PrivacyPolicyButton { get; init; }
    public required Node PlayerIdRoot { get; init; }
    public required LocaleTextDynamic PlayerIdText { get; init; }

    /// <param name="playerId">Empty for anyone who is not logged in.</param>
    public void Init(string playerId)
    {
        PlayerIdRoot.Active = playerId.Length > 0;
        PlayerIdText.SetTextFormat("MainMenu.AboutWindow.PlayerId", playerId);
        // Read once, so the button opens the very address that decided whether it is shown.
        string page = Configs.Current.PrivacyPolicyUrl;
        PrivacyPolicyButton.Node.Active = page.Length > 0;
        Listen(PrivacyPolicyButton, () => Links.OpenPage(page));
        Controller.Show();
    }
}

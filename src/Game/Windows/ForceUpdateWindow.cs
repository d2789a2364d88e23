namespace Tillory.Ui;

/// <summary>This client is too old; there is no way past it but an update.</summary>
[WindowContent(WindowContentType.ForceUpdate)]
public sealed class ForceUpdateWindow : BaseWindow
{
    private const string Texts = "Common.ForceUpdateWindow.";

    private string _storeLink = "";

    public required LocaleTextDynamic MessageText { get; init; }

    /// <summary>For who finds the newest version on no page that the game knows.</summary>
    public required Node SourceText { get; init; }

    /// <summary>Opens that page, or closes the game where there is none.</summary>
    public required Button InstallButton { get; init; }

    public required LocaleTextDynamic InstallText { get; init; }

    public ForceUpdateReason Reason { get; private set; }

    private bool HasPage => _storeLink.Length > 0;

    /// <param name="storeLink">The page where this machine gets the newest version. Empty when there is none.</param>
    public void Init(string storeLink, ForceUpdateReason reason)
    {
        _storeLink = storeLink;
        Reason = reason;
        MessageText.SetText(Texts + reason);
        SourceText.Active = !HasPage;
        InstallText.SetText(Texts + (HasPage ? "Install" : "Quit"));
        Listen(InstallButton, Install);
        Controller.Show();
    }

    public override void Deinit()
    {
        _storeLink = "";
        Reason = ForceUpdateReason.DeprecatedClientVersion;
    }

    /// <summary>There is nothing else to go back to.</summary>
    public override void OnBackButtonPressed() => App.Quit();

    private void Install()
    {
        if (HasPage) Links.OpenPage(_storeLink);
        else App.Quit();
    }
}

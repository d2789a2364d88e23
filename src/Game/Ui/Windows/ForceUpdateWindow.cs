namespace Tillory.Ui;

/// <summary>This client is too old; there is no way past it but an update.</summary>
public sealed class ForceUpdateWindow : BaseWindow
{
    private string _storeLink = "";

    public required Button InstallButton { get; init; }

    public ForceUpdateReason Reason { get; private set; }

    /// <param name="storeLink">The page where this machine gets the newest version.</param>
    public void Init(string storeLink, ForceUpdateReason reason)
    {
        _storeLink = storeLink;
        Reason = reason;
        InstallButton.Clicked += Install;
        Controller.Show();
    }

    public override void Deinit()
    {
        _storeLink = "";
        Reason = ForceUpdateReason.DeprecatedClientVersion;
        InstallButton.Clicked -= Install;
    }

    private void Install() => Links.OpenPage(_storeLink);
}

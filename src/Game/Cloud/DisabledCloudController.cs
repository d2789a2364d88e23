namespace Tillory.Core.Controller;

/// <summary>Takes the place of a kind of login that this build does not have.</summary>
public sealed class DisabledCloudController : ICloudController
{
    event Action ICloudController.OnIsReadyToLogin
    {
        add { }
        remove { }
    }

    public ICloudConnector Connector { get; } = new DisabledCloudConnector();
    public bool IsLoggedIn => false;
    public bool IsReadyToLogin => false;
    public bool IsLoginInProgress => false;
    public LoginStatus CurLoginStatus => LoginStatus.ConnectorLogin;
    public string UserId => "";

    public void Reset() { }

    public void Init(ConnectorSettings settings) { }

    public void PerformLogin(bool switchAuth) { }

    public Promise EnsureLogin() => Promise.Rejected(new NotSupportedException());

    public void Logout(bool resetStoredId) { }
}

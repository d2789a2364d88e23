namespace QN.Backend;

/// <summary>Takes the place of a connector where there is no backend.</summary>
public sealed class DisabledCloudConnector : ICloudConnector
{
    public bool IsLoggedIn => false;
    public bool IsConnected => false;
    public UserInfo? UserInfo => null;
    public string UserId => "";
    public bool IsReadyToLogin => false;
    public EventBus<bool> OnLogin { get; } = new();
    public EventBus OnLogout { get; } = new();
    public Promise LoginPromise => Promise.Resolved();

    public void Init(ConnectorSettings settings) { }

    public Promise Login(bool switchAuth) => Promise.Resolved();

    public void Logout(bool resetStoredId) => OnLogout.Fire();

    public void Reset() { }

    public void RequestReconnect() { }

    public void OnAppFocus(bool inFocus) { }

    public Promise TryChangePlayerName(string localPlayerName) => Promise.Resolved();
}

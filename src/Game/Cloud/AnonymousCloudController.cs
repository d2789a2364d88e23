namespace Tillory.Core.Controller;

/// <summary>Logs in whoever has this folder's key. The player notices nothing of it.</summary>
public sealed class AnonymousCloudController : ICloudController
{
    private const string LoggedInKey = "farm_anon_logged_in";

    private readonly BrainCloudAnonymousConnector _connector;
    private readonly Action<bool> _onLogin;
    private readonly Action _onLogout;
    private string _player = "";

    public AnonymousCloudController(EngineContext context, Action<bool> onLogin, Action onLogout, IJsonSerializer serializer)
    {
        _connector = new BrainCloudAnonymousConnector(context, serializer);
        _onLogin = onLogin;
        _onLogout = onLogout;
    }

    public event Action OnIsReadyToLogin = static () => { };

    public ICloudConnector Connector => _connector;
    public bool IsLoggedIn => WasLoggedIn && _connector.IsLoggedIn;
    public bool IsReadyToLogin { get; private set; }
    public bool IsLoginInProgress { get; private set; }
    public LoginStatus CurLoginStatus { get; private set; }
    public string UserId => _connector.UserId;

    private static bool WasLoggedIn
    {
        get => ProjectContextResolver.DeviceStorage.GetBool(LoggedInKey);
        set => ProjectContextResolver.DeviceStorage.SetBool(LoggedInKey, value);
    }

    public void Init(ConnectorSettings settings)
    {
        _connector.Init(settings);
        _player = UserId;
        IsReadyToLogin = true;
        CurLoginStatus = LoginStatus.None;
        OnIsReadyToLogin();
        if (_connector.HasStoredAnonymousId && WasLoggedIn) PerformLogin(switchAuth: true);
        _connector.OnLogin.Subscribe(this, EndLogin);
    }

    public void PerformLogin(bool switchAuth)
    {
        LogIn(switchAuth);
        CurLoginStatus = LoginStatus.ConnectorLogin;
    }

    public Promise EnsureLogin() => LogIn(switchAuth: true);

    public void Logout(bool resetStoredId)
    {
        IsLoginInProgress = false;
        _connector.Logout(resetStoredId);
        _connector.Reset();
        WasLoggedIn = false;
        _onLogout();
    }

    public void Reset()
    {
        ProjectContextResolver.DeviceStorage.DeleteKey(LoggedInKey);
        _connector.Reset();
        _connector.OnLogin.Unsubscribe(EndLogin);
    }

    // Also after a login that the connector has made by itself when the network came back.
    private void EndLogin(bool success)
    {
        IsLoginInProgress = false;
        if (success) NoticePlayer();
    }

    /// <summary>Another player's key was put here, or the server has begun anew: what was last saved there is not what lies there now.</summary>
    private void NoticePlayer()
    {
        if (_player == UserId) return;
        _player = UserId;
        _onLogout();
    }

    private Promise LogIn(bool switchAuth)
    {
        IsLoginInProgress = true;
        return _connector.Login(switchAuth).Then(() =>
        {
            WasLoggedIn = true;
            NoticePlayer();
            _onLogin(true);
            IsLoginInProgress = false;
        }).OnError(Fail);
    }

    private void Fail(Exception reason)
    {
        bool isOffline = reason is NetworkNotAvailableException;
        Log.TraceException(reason, important: !isOffline);
        if (!isOffline) WasLoggedIn = false;
        CurLoginStatus = LoginStatus.None;
        _onLogin(false);
        IsLoginInProgress = false;
    }
}

namespace Tillory.Core.Controller;

/// <summary>Logs in with an account that the player has elsewhere: first there, then at the backend.</summary>
public sealed class AuthenticatedCloudController : ICloudController
{
    private readonly BrainCloudConnectorWithCredentials _connector;
    private readonly BaseAdapter _adapter;
    private readonly Action<bool> _onLogin;
    private readonly Action _onLogout;
    private bool _switchAuth = true;
    private bool _isGivenUp;

    private AuthenticatedCloudController(
        BrainCloudConnectorWithCredentials connector, Func<AuthenticatedCloudController, BaseAdapter> createAdapter, Action<bool> onLogin, Action onLogout)
    {
        _connector = connector;
        _adapter = createAdapter(this);
        _onLogin = onLogin;
        _onLogout = onLogout;
    }

    public event Action OnIsReadyToLogin = static () => { };

    public ICloudConnector Connector => _connector;
    public bool IsLoggedIn => _connector.IsLoggedIn && _adapter.IsLoggedIn;
    public bool IsReadyToLogin { get; private set; }
    public bool IsLoginInProgress { get; private set; }
    public LoginStatus CurLoginStatus { get; private set; }
    public string UserId => _connector.UserId;

    /// <summary>Null when the platform brings no accounts along.</summary>
    public static AuthenticatedCloudController? TryCreate(Action<bool> onLogin, Action onLogout, EngineContext context, IJsonSerializer serializer) =>
        PlatformAccounts.Steam is { } steam
            ? new AuthenticatedCloudController(new BrainCloudSteamConnector(context, serializer),
                login => new SteamAdapter(steam, login.OnAdapterInit, login.OnAdapterLogin, login.OnAdapterLogout), onLogin, onLogout)
            : PlatformAccounts.Portal is { } portal
                ? new AuthenticatedCloudController(new BrainCloudAgRuConnector(context, serializer, portal),
                    login => new AgRuAdapter(portal, login.OnAdapterInit, login.OnAdapterLogin, login.OnAdapterLogout), onLogin, onLogout)
                : PlatformAccounts.Facebook is { } facebook
                    ? new AuthenticatedCloudController(new BrainCloudFacebookConnector(context, serializer),
                        login => new FacebookAdapter(facebook, login.OnAdapterInit, login.OnAdapterLogin, login.OnAdapterLogout), onLogin, onLogout)
                    : null;

    public void Init(ConnectorSettings settings)
    {
        _connector.Init(settings);
        _adapter.Init();
        _connector.OnLogin.Subscribe(this, EndLogin);
        EventManager.Subscribe<BrainCloudLoginSuccess>(this, OnLoginSuccess);
        EventManager.Subscribe<BrainCloudLoginFailure>(this, OnLoginFailure);
    }

    public void Reset()
    {
        IsLoginInProgress = false;
        _switchAuth = true;
        _connector.Reset();
        _connector.OnLogin.Unsubscribe(EndLogin);
        EventManager.Unsubscribe<BrainCloudLoginSuccess>(OnLoginSuccess);
        EventManager.Unsubscribe<BrainCloudLoginFailure>(OnLoginFailure);
    }

    public void PerformLogin(bool switchAuth)
    {
        _switchAuth = switchAuth;
        if (!IsReadyToLogin)
        {
            _onLogin(false);
            return;
        }
        CurLoginStatus = LoginStatus.AdapterLogin;
        IsLoginInProgress = true;
        _adapter.Login();
    }

    public Promise EnsureLogin()
    {
        if (!IsReadyToLogin) return Promise.Rejected(new InvalidOperationException("Is not ready to login into cloud"));
        IsLoginInProgress = true;
        return _connector.Login(_switchAuth).Then(() => EndLogin(success: true));
    }

    public void Logout(bool resetStoredId)
    {
        IsLoginInProgress = false;
        _connector.Logout(resetStoredId);
        _connector.Reset();
        _adapter.Logout();
    }

    /// <summary>Gives up while the platform has not answered. What the backend is asked already goes on.</summary>
    public void TryResetIsLoginInProgress()
    {
        if (CurLoginStatus == LoginStatus.AdapterLogin) IsLoginInProgress = false;
    }

    private static void Tell(bool success) => EventManager.Fire<IAnalyticsEvent>(new FacebookLoggedIn(success));

    private void EndLogin(bool success) => IsLoginInProgress = false;

    private void OnAdapterInit(bool success)
    {
        IsReadyToLogin = success;
        if (success) OnIsReadyToLogin();
    }

    private void OnAdapterLogin(LoginResultState result)
    {
        IsLoginInProgress = false;
        if (result == LoginResultState.Success)
        {
            CurLoginStatus = LoginStatus.ConnectorLogin;
            _connector.InitCredentials(_adapter.UserId, _adapter.AuthToken);
            _connector.Login(_switchAuth).OnError(static exception => Log.TraceException(exception));
            return;
        }
        CurLoginStatus = LoginStatus.None;
        _onLogin(false);
        Tell(success: false);
    }

    private void OnAdapterLogout()
    {
        // With an account goes the farm on this machine. Whoever was not let in has left none.
        if (!_isGivenUp) _onLogout();
        EventManager.Fire<IAnalyticsEvent>(new FacebookLoggedOut());
    }

    private void OnLoginSuccess(BrainCloudLoginSuccess login)
    {
        if (login.ConnectorType != _connector.ConnectorType) return;
        IsLoginInProgress = false;
        _onLogin(true);
        Tell(success: true);
    }

    private void OnLoginFailure(BrainCloudLoginFailure login)
    {
        if (login.Connector != _connector) return;
        IsLoginInProgress = false;
        // The connector tries again by itself when the network is back.
        if (login.Exception is NetworkNotAvailableException) return;
        _isGivenUp = true;
        _adapter.Logout();
        _isGivenUp = false;
        _onLogin(false);
        Tell(success: false);
    }
}

namespace QN.Backend;

/// <summary>
/// What all ways to log in share: a failed login is tried again after longer and longer waits, and once more when the network comes back.
/// A session that was idle for long is taken up again.
/// </summary>
public abstract class BrainCloudConnector : ICloudConnector
{
    private const int RetryCount = 4;
    private const double IdleReconnectInterval = 10 * 60;
    private const double RetryReconnectInterval = 15;

    private readonly EngineContext _context;
    private readonly RetryRunner<Promise<DataResponse<UserInfo>>> _retries;
    private Promise _attach = new();
    private string _url = "";
    private bool _isLoginRequested;
    private bool _wasNetworkAvailable;
    private ConnectionStatus _status;
    private double _lastConnection;

    protected BrainCloudConnector(EngineContext context, IJsonSerializer serializer)
    {
        _context = context;
        _retries = new RetryRunner<Promise<DataResponse<UserInfo>>>(context);
        Serializer = serializer;
        Api = new ApiCallRunner(serializer);
        context.AddUpdateCallback(RetryIfNetworkAvailable);
        _wasNetworkAvailable = IsNetworkAvailable;
    }

    public EventBus<bool> OnLogin { get; } = new();
    public EventBus OnLogout { get; } = new();
    public UserInfo? UserInfo { get; private set; }
    public Promise LoginPromise { get; private set; } = new();
    public Promise AttachPromise => _attach;
    public virtual bool IsLoggedIn => Wrapper.StoredProfileId.Length > 0;
    public bool IsConnected => IsLoggedIn && UserInfo != null && Wrapper.IsAuthenticated;
    public string UserId => Wrapper.StoredProfileId;
    public bool HasStoredAnonymousId => Wrapper.StoredAnonymousId.Length > 0;
    public virtual bool IsReadyToLogin => true;
    public abstract ConnectorType ConnectorType { get; }

    protected static IBackendClient Wrapper => BrainCloudWrapperHolder.Instance;
    protected IJsonSerializer Serializer { get; }
    protected ApiCallRunner Api { get; }

    private bool IsNetworkAvailable => SystemInfo.MayReach(_url);
    private bool IsReconnectPossiblyRequired => _lastConnection + IdleReconnectInterval < Time.Real;

    public void Init(ConnectorSettings settings)
    {
        _url = settings.Url;
        _wasNetworkAvailable = IsNetworkAvailable;
        Wrapper.Init(settings with { Url = settings.Url + "/dispatcherv2" });
    }

    public virtual Promise Login(bool switchAuth)
    {
        if (LoginPromise.State == PromiseState.Resolved && Wrapper.IsAuthenticated) return LoginPromise;
        if (!LoginPromise.IsPending) ResetState();
        _isLoginRequested = true;
        Promise login = LoginPromise;
        _retries.Handle(runner => Try(runner, switchAuth), static attempt => attempt.State == PromiseState.Resolved, Finish, retryCount: RetryCount);
        return login;
    }

    public void Logout(bool resetStoredId)
    {
        Promise login = LoginPromise;
        ResetState();
        if (resetStoredId) ResetStoredId();
        OnLogout.Fire();
        // Nobody comes any more, and whoever waits has to hear of it.
        if (login.IsPending) login.Reject(new NotLoggedInException());
    }

    public virtual void Reset()
    {
        _retries.Reset();
        _context.RemoveUpdateCallback(RetryIfNetworkAvailable);
    }

    public void RequestReconnect() => _status = ConnectionStatus.ReconnectRequest;

    public void OnAppFocus(bool inFocus)
    {
        if (inFocus && IsReconnectPossiblyRequired) RequestReconnect();
        else if (!inFocus && IsNetworkAvailable) _lastConnection = Time.Real;
    }

    /// <summary>Adds this way of logging in to the profile that the player has already.</summary>
    public virtual Promise TryAttachIdentity()
    {
        if (_attach.State == PromiseState.Resolved) return _attach;
        Promise attach = _attach = new Promise();
        AttachIdentity();
        return attach;
    }

    public Promise TryChangePlayerName(string localPlayerName)
    {
        if (UserInfo == null) return Promise.Rejected(new NotLoggedInException());
        if (!IsConnected) return Promise.Rejected(new NotConnectedException());
        if (UserInfo.playerName == localPlayerName) return Promise.Resolved();
        return Api.Do("BrainCloudPlayerState", "UpdateName", new { playerName = localPlayerName });
    }

    /// <summary>Makes the call, and sees to it that the attempt ends.</summary>
    protected abstract void Authenticate(Promise<DataResponse<UserInfo>> attempt, bool switchAuth);

    /// <summary>Ends in <see cref="OnAttachSuccess"/> or <see cref="OnAttachFail(Exception)"/>.</summary>
    protected abstract void AttachIdentity();

    /// <summary>Forgets a player whom nothing leads back to.</summary>
    protected virtual void ResetStoredId()
    {
        if (Wrapper.StoredAuthenticationType.Length == 0) Wrapper.StoredProfileId = "";
    }

    protected void Authenticate(Promise<DataResponse<UserInfo>> attempt, string methodName, string operation, object arguments) =>
        Api.Call(attempt, "BrainCloudWrapper", methodName,
            answer => Wrapper.Call("BrainCloudWrapper", operation, arguments, answer.Resolve, answer.Reject), reportParseErrors: true);

    protected void OnAttachSuccess(string json = "")
    {
        if (_attach.IsPending) _attach.Resolve();
    }

    protected void OnAttachFail(Exception reason)
    {
        if (_attach.IsPending) _attach.Reject(reason);
    }

    protected void OnAttachFail(int status, int code, string error)
    {
        if (!_attach.IsPending) return;
        // The account belongs to this profile already, or its profile is being joined with this one.
        if (code is ReasonCodes.DuplicateIdentityType or ReasonCodes.MergeProfiles)
        {
            OnAttachSuccess();
            return;
        }
        Log.TraceErrorFormat(LogTag.BrainCloud, "BrainCloudConnector.OnAttachFail: status: {0}, code: {1}, error: {2}", status, code, error);
        OnAttachFail(new BrainCloudException("BrainCloudConnector", "OnAttachFail", status, code, error));
    }

    private async void Try(IRunner<Promise<DataResponse<UserInfo>>> runner, bool switchAuth)
    {
        var attempt = new Promise<DataResponse<UserInfo>>();
        try
        {
            if (!IsNetworkAvailable) throw new NetworkNotAvailableException();
            _lastConnection = Time.Real;
            Authenticate(attempt, switchAuth);
            if ((await attempt).data == null) throw new InvalidOperationException("The backend's answer to the login says nothing of the player.");
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, exception is not (NetworkNotAvailableException or NetworkErrorTimeoutException));
            attempt = Promise.Rejected<DataResponse<UserInfo>>(exception);
            if (exception is BrainCloudException { Code: ReasonCodes.FacebookError })
            {
                runner.ForceFinish(attempt);
                return;
            }
        }
        runner.OnIterationFinished(attempt);
    }

    private void Finish(Promise<DataResponse<UserInfo>> attempt)
    {
        if (attempt.Error is { } reason) OnLoginFailure(reason);
        else OnLoginSuccess(attempt.Value.data!);
    }

    private void OnLoginSuccess(UserInfo user)
    {
        UserInfo = user;
        if (LoginPromise.IsPending) LoginPromise.Resolve();
        OnLogin.Fire(true);
        EventManager.Fire(new BrainCloudLoginSuccess(user, ConnectorType));
    }

    private void OnLoginFailure(Exception reason)
    {
        bool isOffline = reason is NetworkNotAvailableException;
        // A server that is down, or a hotel's login page, must not cost the player the way to the saved game.
        if (reason is BrainCloudException refusal && ReasonCodes.IsRefusal(refusal.Status, refusal.Code)) ResetStoredId();
        if (LoginPromise.IsPending) LoginPromise.Reject(reason);
        if (!isOffline) ResetState();
        OnLogin.Fire(false);
        EventManager.Fire(new BrainCloudLoginFailure(this, reason));
    }

    private void ResetState()
    {
        _isLoginRequested = false;
        LoginPromise = new Promise();
        _attach = new Promise();
        UserInfo = null;
    }

    private void RetryIfNetworkAvailable()
    {
        if (!_isLoginRequested || !_retries.IsFinished) return;
        bool isAvailable = IsNetworkAvailable;
        if (isAvailable && !_wasNetworkAvailable) OnConnectionEstablished();
        _wasNetworkAvailable = isAvailable;
        TryReconnect();
        if (isAvailable) _lastConnection = Time.Real;
    }

    private void OnConnectionEstablished()
    {
        if (UserInfo == null) Login(switchAuth: true);
        else if (IsReconnectPossiblyRequired) RequestReconnect();
    }

    private async void TryReconnect()
    {
        if (_status != ConnectionStatus.ReconnectRequest || _lastConnection + RetryReconnectInterval > Time.Real || !IsNetworkAvailable) return;
        _lastConnection = Time.Real;
        _status = ConnectionStatus.ReconnectProcess;
        try
        {
            await Api.Do("BrainCloudWrapper", "Reconnect", new { anonymousId = Wrapper.StoredAnonymousId });
            _status = ConnectionStatus.Stable;
        }
        catch (BrainCloudException)
        {
            _status = ConnectionStatus.ReconnectRequest;
        }
    }
}

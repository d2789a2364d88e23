namespace Tillory.Core.Controller;

/// <summary>
/// Logs the player in to the backend: by this folder's key, without a word, or with an account that the player has chosen. Only one of the two holds.
/// Where the build has no backend, or its features are off, nothing happens at all.
/// </summary>
public sealed class CloudController(ISavedGame owner, DefsController defs) : BaseStateController(owner)
{
    private readonly BackendJsonSerializer _serializer = new();
    private PlayerStateController? _save;
    private ICloudController? _anonymous, _authorized;
    private bool? _isAnonymousOn, _isSocialOn;

    public override string Name => "cloud";

    /// <summary>Says how a login with an account that the player has chosen ended.</summary>
    public EventBus<bool> OnAuthorizedLogin { get; } = new();

    public EventBus<bool> OnAnonymousLogin { get; } = new();
    public EventBus OnAuthorizedLogout { get; } = new();
    public EventBus OnAnonymousLogout { get; } = new();

    public LoginStatus AuthorizedLoginStatus => _authorized?.CurLoginStatus ?? LoginStatus.None;
    public bool IsAuthorizedLoginInProgress => _authorized is { IsLoginInProgress: true };
    public bool IsAnonymousLoginInProgress => _anonymous is { IsLoginInProgress: true };

    public bool IsLoginInProgress => IsAuthorizedLoginInProgress || IsAnonymousLoginInProgress;

    /// <summary>With an account that the player has chosen.</summary>
    public bool IsAuthorizedLoggedIn => _authorized is { IsLoggedIn: true };

    public bool IsAnonymousLoggedIn => _anonymous is { IsLoggedIn: true };
    public ICloudConnector? AuthorizedConnector => _authorized?.Connector;
    public ICloudConnector? AnonymousConnector => _anonymous?.Connector;

    /// <summary>Nobody has ever played with this folder, or brought a key here: no farm can come from the cloud.</summary>
    public bool IsNewcomer { get; private set; }

    /// <summary>Empty for anyone who is not logged in. Opens nothing.</summary>
    public string UserId => Active?.UserId ?? "";

    /// <summary>Nothing is being saved or logged in just now.</summary>
    public bool CanStartLoginChange =>
        _anonymous is { IsLoginInProgress: false } && _authorized is { IsLoginInProgress: false } && _save is { IsInProgress: false, HasResult: false };

    private ICloudController? Active => IsAuthorizedLoggedIn ? _authorized : _anonymous;

    private bool IsAnonymousWanted => defs.GetFeature(FeatureNames.AnonymousSaveProgress);

    private bool IsNobodyLoggedIn => !IsAuthorizedLoggedIn && !IsAnonymousLoggedIn;

    /// <summary>Without a network a login goes on, until there is one.</summary>
    internal static bool IsBackendInReach => SystemInfo.MayReach(Configs.Current.BrainCloudAddress);

    /// <summary>The saved game's way to the cloud, which uses this one.</summary>
    public void Watch(PlayerStateController save) => _save = save;

    public override void Reset() { }

    public override void Init()
    {
        Listen(defs.OnFeaturesUpdated, OnFeaturesUpdated);
        Listen(InternetConnection.OnReachabilityChanged, OnNetworkReachabilityChanged);
    }

    public override void PostLoad()
    {
        if (!IsAnonymousWanted || !IsNobodyLoggedIn || !IsBackendInReach) return;
        IsNewcomer = _anonymous is AnonymousCloudController && BrainCloudWrapperHolder.Instance.StoredAnonymousId.Length == 0;
        // Whoever may turn out to be logged in with an account needs no other login.
        if (_authorized is { IsReadyToLogin: false } and not DisabledCloudController) _authorized.OnIsReadyToLogin += OnAuthorizedReadyToLogin;
        else PerformAnonymousLogin();
    }

    public void PerformAnonymousLogin() => _anonymous?.PerformLogin(switchAuth: true);

    /// <summary>For who was not let in before, or found nobody there.</summary>
    public void TryLogInAgain()
    {
        if (IsAnonymousWanted && IsNobodyLoggedIn && !IsLoginInProgress) PerformAnonymousLogin();
    }

    public void PerformAuthorizedLogin() => _authorized?.PerformLogin(switchAuth: IsAnonymousLoggedIn);

    /// <summary>Resolves when there is a session. Rejected when none can be had.</summary>
    public Promise EnsureLogin() => Active?.EnsureLogin() ?? Promise.Rejected(new InvalidOperationException());

    /// <summary>Saves the game in the cloud, and leaves the account. Whoever cannot save there stays logged in, and keeps the farm.</summary>
    public void AuthorizedLogout()
    {
        if (IsAuthorizedLoggedIn) LogoutAfterUpload().Forget(this);
    }

    /// <summary>Whoever plays here next is somebody new. What this player has in the cloud stays there.</summary>
    internal void ForgetPlayer()
    {
        _authorized?.Logout(resetStoredId: true);
        _anonymous?.Logout(resetStoredId: true);
        IBackendClient client = BrainCloudWrapperHolder.Instance;
        client.StoredAuthenticationType = client.StoredAnonymousId = client.StoredProfileId = "";
        // Both kinds of login are made anew when the next game is loaded.
        _isAnonymousOn = _isSocialOn = null;
    }

    /// <summary>Gives up a login that never came back.</summary>
    public void TryResetAuthorizedIsLoginInProgress() => (_authorized as AuthenticatedCloudController)?.TryResetIsLoginInProgress();

    private static ConnectorSettings CreateSettings() => new(
        Configs.Current.BrainCloudAddress, Configs.Current.BrainCloudSecretKey,
        Configs.Current.BrainCloudAppId, ProjectContextResolver.Version.ClientVerString);

    private async Task LogoutAfterUpload()
    {
        if (_save is not { } save) return;
        if (!await save.TrySaveInCloud())
        {
            Log.TraceError(LogTag.BrainCloud, "The player stays logged in: the saved game did not reach the cloud, and would be lost.");
            save.OnUploadComplete.Fire();
            return;
        }
        _authorized?.Logout(resetStoredId: true);
        if (IsAnonymousWanted) PerformAnonymousLogin();
    }

    private void OnAuthorizedReadyToLogin()
    {
        if (!IsAnonymousWanted) return;
        if (_authorized != null) _authorized.OnIsReadyToLogin -= OnAuthorizedReadyToLogin;
        if (IsNobodyLoggedIn && IsBackendInReach) PerformAnonymousLogin();
    }

    private void OnNetworkReachabilityChanged(Reachability reachability)
    {
        if (reachability == Reachability.None || !IsAnonymousWanted || IsAuthorizedLoggedIn || IsAuthorizedLoginInProgress) return;
        if (_anonymous is { IsLoggedIn: false, IsLoginInProgress: false }) PerformAnonymousLogin();
    }

    private void OnFeaturesUpdated()
    {
        // The key stays: without it nothing leads back to the farm in the cloud.
        if (!IsAnonymousWanted && IsAnonymousLoggedIn) _anonymous?.Logout(resetStoredId: false);
        TryChangeImplementation();
    }

    private void TryChangeImplementation()
    {
        bool isCloudOn = Configs.Current.EnableCloud;
        bool isSocialOn = isCloudOn && defs.GetFeature(FeatureNames.Facebook);
        bool isAnonymousOn = isCloudOn && IsAnonymousWanted && PlatformAccounts.Steam == null;
        if (_isAnonymousOn != isAnonymousOn)
        {
            _isAnonymousOn = isAnonymousOn;
            Replace(ref _anonymous, isAnonymousOn
                ? new AnonymousCloudController(EngineContext.Instance, OnAnonymousLogin.Fire, OnAnonymousLogout.Fire, _serializer)
                : new DisabledCloudController());
        }
        if (_isSocialOn == isSocialOn) return;
        _isSocialOn = isSocialOn;
        Replace(ref _authorized, CreateAuthorizedImplementation(isCloudOn, isSocialOn));
    }

    private static void Replace(ref ICloudController? old, ICloudController made)
    {
        old?.Reset();
        old = made;
        made.Init(CreateSettings());
    }

    private ICloudController CreateAuthorizedImplementation(bool isCloudOn, bool isSocialOn)
    {
        bool hasPlatform = PlatformAccounts.Steam != null || PlatformAccounts.Portal is { IsInitialized: true };
        return isCloudOn && (isSocialOn || hasPlatform)
            && AuthenticatedCloudController.TryCreate(HandleAuthorizedLogin, OnAuthorizedLogout.Fire, EngineContext.Instance, _serializer) is { } login
            ? login
            : new DisabledCloudController();
    }

    private void HandleAuthorizedLogin(bool success)
    {
        if (success && IsAnonymousLoggedIn) _anonymous?.Logout(resetStoredId: false);
        OnAuthorizedLogin.Fire(success);
        if (!success && !IsAnonymousLoggedIn) _anonymous?.EnsureLogin();
    }
}

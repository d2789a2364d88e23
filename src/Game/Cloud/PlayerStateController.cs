using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>Keeps a copy of the saved game in the cloud.</summary>
public sealed partial class PlayerStateController(ISavedGame owner, CloudController cloud, IConfigsLoader configs)
    : RecordController<PlayerStateControllerState>(owner)
{
    /// <summary>The pending reward for the first login with an account.</summary>
    public const string FbRewardId = "fb_connection";

    private IStateComparator<XmlDocument>? _comparator;
    private XmlCloudPlayerStateController? _cloudState;
    private bool _shouldReset;
    private Promise<StateUploadResult<string>>? _lastResult;
    private Promise<StateUploadResult<string>>? _upload;
    private bool _isDue;
    private double _nextTry;
    private TimeSpan _pause = FarmStateDefaults.FirstRetry;

    public override string Name => "player_state";

    public EventBus<LastUpdatedCloudVersionChanged> OnLastUpdatedVersionChanged { get; } = new();

    /// <summary>Carries who the player is now. Empty for nobody.</summary>
    public EventBus<string> OnPlayerIdChanged { get; } = new();

    public EventBus OnUploadComplete { get; } = new();

    /// <summary>The cloud has a farm that is not this one. The player says which of both stays.</summary>
    public EventBus<FarmChoice> OnFarmsMet { get; } = new();

    /// <summary>The cloud has a game that this program is too old for.</summary>
    public EventBus OnSaveFromFuture { get; } = new();

    /// <summary>Another saved game lies here now: everything has to begin anew.</summary>
    public EventBus OnSaveReplaced { get; } = new();

    /// <summary>The last upload is over, and long enough ago.</summary>
    public bool IsAllowedByTime => !IsUploading && EnsureStateController() is { IsAllowedByTime: true };

    public bool IsInProgress => _lastResult is { IsPending: true };

    /// <summary>The cloud was asked, and nobody has looked at the answer yet.</summary>
    public bool HasResult => _lastResult != null || _shouldReset;

    /// <summary>The cloud has answered something that only the player can decide: to be looked at where windows can open, and stay open.</summary>
    public bool HasQuestion =>
        _lastResult is { State: PromiseState.Resolved, Value: var result }
            && (result.IsFromFuture || result.ShouldReplace && (IsReplaced || Judge(Parse(result.RemoteState!)) == FarmVerdict.Ask));

    /// <summary>The last upload has ended well: the cloud holds this game.</summary>
    public bool IsSaved { get; private set; }

    /// <summary>Null before the first since the last login.</summary>
    public DateTime? LastSuccessfulUpdateTime { get; private set; }

    public string PlayerId => IsLoggedIn ? cloud.UserId : "";

    public int LastUpdatedVersion
    {
        get => Saved.LastUpdatedVersion;
        set
        {
            Saved.LastUpdatedVersion = value;
            Owner.Save();
        }
    }

    /// <summary>The player has got what the first login brings.</summary>
    public bool LoginRewardReceived
    {
        get => Saved.LoginRewardReceived;
        set
        {
            if (value == Saved.LoginRewardReceived) return;
            Saved.LoginRewardReceived = value;
            Owner.Save();
        }
    }

    /// <summary>One upload at a time: that of a farm that has given way meanwhile may still be under way.</summary>
    private bool IsUploading => IsInProgress || _upload is { IsPending: true };

    private bool IsLoggedIn => cloud.IsAuthorizedLoggedIn || cloud.IsAnonymousLoggedIn;

    private static bool IsCloudInReach => Configs.Current.EnableCloud && SystemInfo.MayReach(Configs.Current.BrainCloudAddress);

    /// <summary>Those that come after this one.</summary>
    /// <param name="comparator">Knows the controllers that tell how far a game is.</param>
    public void Watch(IStateComparator<XmlDocument> comparator, ShopController shop, RewardController rewards) =>
        (_comparator, _shop, _rewards) = (comparator, shop, rewards);

    public override void Reset()
    {
        base.Reset();
        _lastResult = null;
        _shouldReset = false;
        LastSuccessfulUpdateTime = null;
    }

    public override void Init()
    {
        Listen(cloud.OnAuthorizedLogin, success => OnLogin(success, FarmStateDefaults.AuthorizedStateTimeToLive));
        Listen(cloud.OnAnonymousLogin, success => OnLogin(success, FarmStateDefaults.AnonymousStateTimeToLive));
        Listen(cloud.OnAuthorizedLogout, OnAuthorizedLogout);
        Listen(cloud.OnAnonymousLogout, OnAnonymousLogout);
        Listen<AppFocusChanged>(OnFocus);
    }

    /// <summary>Asks the cloud for what it has not been able to take or give.</summary>
    public override void Update()
    {
        if (!_isDue || IsUploading || cloud.IsLoginInProgress || Time.Real < _nextTry || !IsCloudInReach) return;
        _isDue = false;
        if (IsLoggedIn) Owner.SaveAndUpload(important: true);
        else cloud.TryLogInAgain();
    }

    /// <summary>Does not wait until the last upload is long enough ago.</summary>
    public void UploadSoon() => _isDue = true;

    /// <param name="forceReplace">Whatever the cloud has gives way.</param>
    public void Upload(XmlDocument document, bool important, bool forceReplace)
    {
        important |= _isDue; // What is due has not arrived, even if nothing has happened since.
        _isDue = IsUploading || !IsLoggedIn || !IsCloudInReach;
        if (_isDue) return;
        var result = new Promise<StateUploadResult<string>>();
        _lastResult = result;
        IsSaved = false;
        string mark = FarmGlance.Read(document)!.Mark;
        // Two machines may be open at once. If both wrote while nobody plays, each would have to begin anew with what the other one has written, for ever.
        bool isNews = important || !Saved.IsLastExchange(mark);
        Saved.NoteSent(mark);
        Owner.Save();
        EnsureStateController();
        _upload = cloud.EnsureLogin()
            .Then(() => EnsureStateController()!.UploadState(ProjectContextResolver.Version, Configs.Current.CurrentStateVersion, LastUpdatedVersion,
                document, important, forceReplace, isNews));
        _upload
            .Then(answer =>
            {
                if (result != _lastResult) return; // Another farm was loaded meanwhile.
                if (answer.CanUpdateLocalVersion)
                {
                    Saved.AddExchange(mark);
                    SetLastUpdatedVersion(answer.NewVersion, shouldReplace: false);
                    LastSuccessfulUpdateTime = Time.Calendar.GetLocalNow().DateTime;
                }
                IsSaved = answer.CanUpdateLocalVersion;
                _pause = FarmStateDefaults.FirstRetry;
                // A farm that stays changes nothing here, and need not wait for the menu.
                if (answer.ShouldReplace && Parse(answer.RemoteState!) is var remote && Judge(remote) == FarmVerdict.Stay)
                {
                    _lastResult = null;
                    Stay(remote, answer.NewVersion);
                }
                else result.Resolve(answer);
            })
            .OnError(exception =>
            {
                if (result == _lastResult) _lastResult = null;
                // After hours away the session is over, and a new login is all it takes.
                bool isFirst = _pause == FarmStateDefaults.FirstRetry;
                AskLater();
                if (isFirst && exception is BrainCloudException { Code: var code } && ReasonCodes.EndsSession(code)) _nextTry = 0;
                Log.TraceException(exception, important: exception is not (SessionExpiredException or NetworkErrorTimeoutException));
            });
    }

    /// <summary>Saves the game of now in the cloud, after an older save that may be on its way. False when it did not get there.</summary>
    public async Task<bool> TrySaveInCloud()
    {
        await Frames.Until(() => !IsUploading);
        IsSaved = false;
        Owner.SaveAndUpload(important: true);
        await Frames.Until(() => !IsInProgress);
        return IsSaved;
    }

    /// <summary>Looks at what the cloud has answered. To be called when everything may begin anew.</summary>
    public void TryHandleStateResult()
    {
        if (_shouldReset)
        {
            _shouldReset = false;
            ResetState();
            return;
        }
        if (_lastResult is not { } result)
        {
            OnUploadComplete.Fire();
            return;
        }
        if (result.IsPending || IsReplaced && result.Value.ShouldReplace) return;
        _lastResult = null;
        HandleStateUpload(result.Value);
    }

    /// <summary>For testers: the saved game of now takes the place of the cloud's copy, whatever that is.</summary>
    public void ResetRemoteState()
    {
        if (Owner.SaveGlobal() is { } document) Upload(document, important: true, forceReplace: true);
        else Log.TraceError(LogTag.BrainCloud, "ResetRemoteState: failed to save state");
    }

    /// <summary>The way to the copy of whoever is logged in. Null before there is anybody to be.</summary>
    private XmlCloudPlayerStateController? EnsureStateController()
    {
        ICloudConnector? connector = cloud.IsAuthorizedLoggedIn ? cloud.AuthorizedConnector : cloud.AnonymousConnector;
        if (connector == null || _comparator == null) return null;
        if (_cloudState?.Connector != connector)
            _cloudState = new XmlCloudPlayerStateController(connector, this,
                StateDefaults.EntityType, FarmStateDefaults.MinInterval, new BackendJsonSerializer())
            {
                TimeToLive = cloud.IsAuthorizedLoggedIn ? FarmStateDefaults.AuthorizedStateTimeToLive : FarmStateDefaults.AnonymousStateTimeToLive,
            };
        return _cloudState;
    }

    private void SetLastUpdatedVersion(int version, bool shouldReplace)
    {
        LastUpdatedVersion = version;
        OnLastUpdatedVersionChanged.Fire(new LastUpdatedCloudVersionChanged(version, shouldReplace));
    }

    private void HandleStateUpload(StateUploadResult<string> result)
    {
        OnUploadComplete.Fire();
        if (result.IsFromFuture) OnSaveFromFuture.Fire();
        else if (result.ShouldReplace) Settle(result);
    }

    private void ResetState()
    {
        UnloadConfigs();
        Owner.ResetProfile();
        Owner.Reload();
        OnUploadComplete.Fire();
        OnSaveReplaced.Fire();
    }

    /// <summary>The other player may be in other tests.</summary>
    private void UnloadConfigs()
    {
        configs.ClearEmbeddedConfigs();
        configs.ClearSavedConfigs();
    }

    private void OnLogin(bool success, TimeSpan? timeToLive)
    {
        if (!success)
        {
            AskLater();
            return;
        }
        XmlCloudPlayerStateController? cloudState = EnsureStateController();
        OnPlayerIdChanged.Fire(cloud.UserId);
        LastSuccessfulUpdateTime = null;
        if (cloudState != null) cloudState.TimeToLive = timeToLive;
        if (!IsInProgress) Owner.SaveAndUpload(important: true);
    }

    /// <summary>The player may go on at another machine, or come from there. A minimised game stands still, so what is new is sent at once.</summary>
    private void OnFocus(AppFocusChanged change)
    {
        if (change.Focus)
        {
            _cloudState?.AllowAtOnce();
            _nextTry = 0;
        }
        else if (!Saved.IsLastExchange(Describe().Mark)) Owner.SaveAndUpload(important: true);
    }

    private void OnAuthorizedLogout()
    {
        _shouldReset = true;
        Saved.ForgetLastExchange();
        OnLogout(cloud.IsAnonymousLoggedIn, shouldReplace: true);
    }

    private void OnAnonymousLogout()
    {
        // When nobody has come in this player's place, the same one comes back some day.
        if (IsLoggedIn) Saved.ForgetLastExchange();
        OnLogout(cloud.IsAuthorizedLoggedIn, shouldReplace: false);
    }

    private void AskLater()
    {
        _isDue = true;
        _nextTry = Time.Real + _pause.TotalSeconds;
        _pause = TimeSpan.FromSeconds(Math.Min(2 * _pause.TotalSeconds, FarmStateDefaults.MinInterval.TotalSeconds));
    }

    private void OnLogout(bool isSomebodyLeft, bool shouldReplace)
    {
        OnPlayerIdChanged.Fire(isSomebodyLeft ? cloud.UserId : "");
        LastSuccessfulUpdateTime = null;
        SetLastUpdatedVersion(-1, shouldReplace);
    }
}

using System.Globalization;

namespace QN.Backend;

/// <summary>
/// Keeps a copy of the saved game at the backend. Whoever has written there since we last did is compared with; the caller learns who has won,
/// and changes the game on this device by itself.
/// </summary>
/// <typeparam name="TState">The saved game.</typeparam>
/// <typeparam name="TContainer">Its form on the way.</typeparam>
public abstract class CloudPlayerStateController<TState, TContainer>
{
    private const string Service = "BrainCloudCustomEntity";

    private readonly ApiCallRunner _api;
    private readonly IStateComparator<TState> _comparator;
    private readonly string _entityType;
    private readonly TimeSpan _minInterval;
    private readonly RawStateHandler<TContainer>? _rawStateHandler;

    /// <summary>What is stored, as far as this device knows. Null: it has to be read.</summary>
    private DownloadStateResult<TContainer>? _cache;
    private double _lastUpload;

    protected CloudPlayerStateController(
        ICloudConnector connector, IStateComparator<TState> comparator, string entityType, TimeSpan minInterval, IJsonSerializer serializer,
        RawStateHandler<TContainer>? rawStateHandler = null)
    {
        Connector = connector;
        _comparator = comparator;
        _entityType = entityType;
        _minInterval = minInterval;
        _api = new ApiCallRunner(serializer);
        _rawStateHandler = rawStateHandler;
        ResetState();
        connector.OnLogout.Subscribe(this, ResetState);
    }

    public ICloudConnector Connector { get; }

    /// <summary>How long the backend has to keep the copy after it was written. Null: for ever.</summary>
    public TimeSpan? TimeToLive { get; set; }

    public double TimeSinceLastUpdate => Time.Real - _lastUpload;

    public bool IsAllowedByTime => TimeSpan.FromSeconds(TimeSinceLastUpdate) >= _minInterval;

    /// <param name="currentEntityVersion">The version that this device wrote or took over last, -1 for none.</param>
    /// <param name="important">Does not wait until the last upload is long enough ago.</param>
    /// <param name="forceReplace">Whatever is stored gives way.</param>
    /// <param name="isNews">Otherwise it is only looked whether somebody else has written there.</param>
    public async Promise<StateUploadResult<TContainer>> UploadState(
        VersionInfo clientVersion, int stateVersion, int currentEntityVersion, TState state, bool important, bool forceReplace, bool isNews = true)
    {
        if (!Connector.IsConnected) throw new NotConnectedException();
        if (!important && !IsAllowedByTime) return default;
        if (!isNews) _cache = null;
        DownloadStateResult<TContainer> stored = _cache ??= await DownloadState();
        // An upload without a version of its own is compared with what is stored.
        if (stored.EntityVersion == currentEntityVersion && !IsLastKnown(stored.RemoteState)) currentEntityVersion = -1;
        if (!isNews && stored.RemoteState != null && stored.EntityVersion == currentEntityVersion)
        {
            _lastUpload = Time.Real;
            return new StateUploadResult<TContainer>(StateUploadStatus.Updated, currentEntityVersion, default);
        }
        // Another player's session may have begun meanwhile.
        if (!Connector.IsConnected) throw new NotConnectedException();
        StateUploadResult<TContainer> result = await UpdateState(
            new Upload(clientVersion, stateVersion, state, forceReplace), stored, currentEntityVersion);
        _lastUpload = Time.Real;
        return result;
    }

    /// <summary>The next upload need not wait.</summary>
    public void AllowAtOnce() => _lastUpload = -_minInterval.TotalSeconds;

    protected abstract TContainer CreateContainer(TState state);

    protected abstract TState CreateState(TContainer container);

    private void ResetState()
    {
        _cache = null;
        AllowAtOnce();
    }

    private static StateUploadResult<TContainer>? FindFuture(Upload upload, StateStorage<TContainer> stored)
    {
        if (upload.ForceReplace) return null;
        if (stored.stateVersion > upload.StateVersion) return new StateUploadResult<TContainer>(StateUploadStatus.FutureStateVersion, 0, default);
        return ToNumber(upload.ClientVersion) < ToNumber(VersionInfo.FromString(stored.clientVersion))
            ? new StateUploadResult<TContainer>(StateUploadStatus.FutureClientVersion, 0, default)
            : null;
    }

    private static int ToNumber(VersionInfo? version) => version?.ToUniqueVersion(withMajor: true, withMinor: true, withRev: true, withQa: false) ?? 0;

    private async Promise<DownloadStateResult<TContainer>> DownloadState()
    {
        _cache = null;
        try
        {
            GetSingletonData<StateStorage<TContainer>> stored = (await ReadSingleton()).data
                ?? throw new InvalidOperationException("The backend's answer holds no saved game.");
            return new DownloadStateResult<TContainer>(stored.data, stored.version);
        }
        catch (BrainCloudException exception) when (exception.Code == ReasonCodes.NoSuchEntity)
        {
            return new DownloadStateResult<TContainer>(null, 0);
        }
    }

    private Promise<DataResponse<GetSingletonData<StateStorage<TContainer>>>> ReadSingleton() =>
        _api.Call<DataResponse<GetSingletonData<StateStorage<TContainer>>>>(Service, "ReadSingleton",
            answer => BrainCloudWrapperHolder.Instance.Call(Service, "ReadSingleton", new { entityType = _entityType },
                _rawStateHandler == null ? answer.Resolve : json => _rawStateHandler.HandleJson(answer, json), answer.Reject),
            reportParseErrors: true);

    private async Promise<StateUploadResult<TContainer>> UpdateState(Upload upload, DownloadStateResult<TContainer> stored, int currentEntityVersion)
    {
        if (stored.RemoteState is { } remote && FindFuture(upload, remote) is { } future) return future;
        int version = stored.RemoteState == null ? stored.EntityVersion : Math.Max(currentEntityVersion, 0);
        var mine = new StateStorage<TContainer>(upload.ClientVersion.ClientVerString, upload.StateVersion, CreateContainer(upload.State));
        try
        {
            return new StateUploadResult<TContainer>(StateUploadStatus.Updated, await UpdateSingleton(mine, version), default);
        }
        catch (EntityVersionMismatchException)
        {
            return await OnStatedFailedToUpdate(upload, mine);
        }
    }

    private async Promise<int> UpdateSingleton(StateStorage<TContainer> mine, int version)
    {
        string? timeToLive = TimeToLive?.TotalMilliseconds.ToString("0", CultureInfo.InvariantCulture);
        string data = _api.Serializer.ToJson(mine, true);
        var arguments = new { entityType = _entityType, version, jsonEntityData = data, jsonEntityAcl = CustomAcl.Default, timeToLive };
        int written = (await _api.Get<UpdateSingletonData>(Service, "UpdateSingleton", arguments))?.version ?? 0;
        _cache = new DownloadStateResult<TContainer>(mine, written);
        return written;
    }

    private async Promise<StateUploadResult<TContainer>> OnStatedFailedToUpdate(Upload upload, StateStorage<TContainer> mine)
    {
        DownloadStateResult<TContainer> stored = await DownloadState();
        if (stored.RemoteState is not { } remote)
            throw new InvalidOperationException("OnStatedFailedToUpdate: trying to retrieve state for conflict resolving, but none found");
        if (FindFuture(upload, remote) is { } future) return future;
        _cache = stored;
        if (!upload.ForceReplace && CompareState(remote.body) == StateCompareResult.Remote)
            return new StateUploadResult<TContainer>(StateUploadStatus.ConflictResolvedByRemote, stored.EntityVersion, remote.body);
        return new StateUploadResult<TContainer>(StateUploadStatus.ConflictResolvedByLocal, await UpdateSingleton(mine, stored.EntityVersion), default);
    }

    private StateCompareResult CompareState(TContainer? container)
    {
        try
        {
            return _comparator.Compare(CreateState(container!));
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            return StateCompareResult.Unspecified;
        }
    }

    // What is broken is told when it is compared.
    private bool IsLastKnown(StateStorage<TContainer>? stored) =>
        stored == null || SafeCallWrapper.Call(() => _comparator.IsLastKnown(CreateState(stored.body!))).ValueOrDefault(false);

    private sealed record Upload(VersionInfo ClientVersion, int StateVersion, TState State, bool ForceReplace);
}

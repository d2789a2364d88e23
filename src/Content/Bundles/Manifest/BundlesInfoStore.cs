namespace QN.Bundles.AssetBundles;

/// <summary>
/// Keeps the manifest of the server's bundles up to date, and a copy of it on this device: with that the game starts without the network.
/// Whatever the server sends, only a manifest of this client takes the place of the last good one, and only together with its table of what needs what.
/// </summary>
internal sealed class BundlesInfoStore
{
    private const string HalfKey = "bundles_half";

    private readonly AssetBundleLoaderSettings _settings;
    private readonly VersionInfo _version;

    /// <summary>What was found of bundles whose newest version is not here. To look for it takes time, and many ask.</summary>
    private readonly Dictionary<string, AssetBundleInfo> _older = [];

    /// <summary>Says which versions open. Null for those that came with the program.</summary>
    private BundlesInfoHolder? _inUse;

    /// <summary>The last one of which all is here.</summary>
    private BundlesInfoHolder? _complete;

    private double _bundlesInfoLastUpdateTime = double.NegativeInfinity;
    private Promise _waitBundlesInfoPromise = Promise.Resolved();

    /// <param name="getClientPath">The file of a bundle that came with the program.</param>
    public BundlesInfoStore(AssetBundleLoaderSettings settings, VersionInfo version, Func<string, string> getClientPath)
    {
        _settings = settings;
        _version = version;
        Local = new LocalBundles(settings, new CacheCleanUtility(settings.EnableRemoteBundles, version), getClientPath);
        Local.RefreshClientInfo();
        BundlesInfoHolder? saved = BundlesInfoHolder.TryCreateFromSave(settings.InfoFilename);
        if (FindTable(saved) is not { } table)
            SafeCallWrapper.Call(() => XmlUtils.DeleteSavedXmlDocument(settings.InfoFilename), nameof(XmlUtils.DeleteSavedXmlDocument));
        else if (Local.FindFile(table) is { } file && SafeCallWrapper.Call(() => saved!.ReadNeeds(file)).Success)
        {
            BundlesInfo = saved;
            if (!IsSavedHalf) _inUse = saved;
        }
    }

    public LocalBundles Local { get; }

    /// <summary>What the server has told last. Null when it never has.</summary>
    public BundlesInfoHolder? BundlesInfo { get; private set; }

    /// <summary>The same as it was sent; empty when this run of the game has asked for none.</summary>
    public string ServersList { get; private set; } = "";

    /// <summary>The server has never had a manifest, and says so: all bundles are the client's own.</summary>
    public bool HasServerNone { get; private set; }

    public bool CheckBundlesInfoLastUpdateTime => Time.Real - _bundlesInfoLastUpdateTime < _settings.InfoExpirationTime;

    private bool HasInfo => BundlesInfo != null || Local.HasClientInfo;

    /// <summary>Not all is here of which the saved manifest tells: what came with the program still opens in its place.</summary>
    private static bool IsSavedHalf
    {
        get => ProjectContextResolver.DeviceStorage.GetBool(HalfKey);
        set => ProjectContextResolver.DeviceStorage.SetBool(HalfKey, value);
    }

    /// <summary>
    /// The version that opens: the one in use, or the newest that is here, also of what the makers have taken back since. Only where there is none,
    /// that of the server, which has to be downloaded.
    /// </summary>
    public AssetBundleInfo? FindBundleInfo(string bundleName)
    {
        AssetBundleInfo? inUse = _inUse?.Find(bundleName) ?? Local.FindClientInfo(bundleName);
        if (inUse != null && Local.FindFile(inUse) != null) return inUse;
        if (_older.TryGetValue(bundleName, out AssetBundleInfo? older) && Local.FindFile(older) != null) return older;
        return Local.FindNewest(bundleName) is { } found ? _older[bundleName] = found : BundlesInfo?.Find(bundleName) ?? inUse;
    }

    /// <summary>Only now does the next start get this manifest: half of what was published does not fit the rest.</summary>
    public async Promise NoteAllIsHere()
    {
        if (BundlesInfo is not { Table: { } table } complete || complete == _complete) return;
        if (ServersList.Length > 0) await Save(table, ServersList);
        IsSavedHalf = false;
        _complete = complete;
    }

    /// <summary>From now on the versions open that are all here. False when they did before.</summary>
    public bool UseNewest()
    {
        if (_complete == null || _complete == _inUse) return false;
        UInt128?[] before = FindVersions();
        _inUse = _complete;
        _older.Clear();
        // What is even newer may be on its way.
        if (_inUse == BundlesInfo) CacheCleanUtility.ClearOtherVersions(_inUse.AssetBundles.Where(info => Local.FindFile(info) != null));
        return !before.SequenceEqual(FindVersions());

        UInt128?[] FindVersions() => [.. _complete.AssetBundles.Select(info => FindBundleInfo(info.Name)?.Hash)];
    }

    /// <summary>Everybody who waits at the same time shares one request.</summary>
    /// <param name="request">Asks the server for the manifest.</param>
    /// <param name="download">Brings its table.</param>
    public Promise WaitBundlesInfo(Func<Promise<WebResponse>> request, Func<AssetBundleInfo, Promise> download)
    {
        if (!_waitBundlesInfoPromise.IsPending && !CheckBundlesInfoLastUpdateTime) _waitBundlesInfoPromise = GetBundlesInfo(request, download);
        return _waitBundlesInfoPromise;
    }

    /// <summary>This manifest is out of date, whatever its age: whoever waits next gets a newer one.</summary>
    public void Expire(BundlesInfoHolder? info)
    {
        if (info == BundlesInfo) _bundlesInfoLastUpdateTime = double.NegativeInfinity;
    }

    private async Promise GetBundlesInfo(Func<Promise<WebResponse>> request, Func<AssetBundleInfo, Promise> download)
    {
        WebResponse response = await Ask(request);
        BundlesInfoHolder? received = response.IsSuccess ? BundlesInfoHolder.TryCreateFromText(response.DataAsText) : null;
        try
        {
            if (FindTable(received) is { } table) await Keep(received!, table, response.DataAsText, download);
            else if (response.IsSuccess || !HasInfo) throw new BundlesInfoXmlException(response);
        }
        catch (Exception problem)
        {
            // Behind a hotel's login page or on a full disk, the manifest that is there still serves.
            Log.TraceException(problem);
            if (!HasInfo) throw;
        }
        if (BundlesInfo != null) Local.TryCleanCache(BundlesInfo.AssetBundles);
    }

    private async Promise<WebResponse> Ask(Func<Promise<WebResponse>> request)
    {
        try
        {
            WebResponse response = await request();
            HasServerNone = BundlesInfo == null && (response.IsNotFound || response.IsForbidden);
            return response.IsSuccess ? response : WebResponse.Invalid;
        }
        catch (Exception error)
        {
            Log.TraceException(error);
            return WebResponse.Invalid;
        }
    }

    private async Promise Keep(BundlesInfoHolder received, AssetBundleInfo table, string text, Func<AssetBundleInfo, Promise> download)
    {
        if (Local.FindFile(table) == null) await download(table);
        received.ReadNeeds(Local.FindFile(table)!);
        if (BundlesInfo == null)
        {
            // Better than none.
            IsSavedHalf = true;
            await Save(table, text);
        }
        BundlesInfo = received;
        ServersList = text;
        _bundlesInfoLastUpdateTime = Time.Real;
        _older.Clear();
    }

    private async Promise Save(AssetBundleInfo table, string text)
    {
        XmlSaveResult saved = await Frames.InBackground(() => XmlUtils.SaveXmlContent(text, _settings.InfoFilename, encrypt: false, withBackup: false));
        if (!saved.Success) throw new BundlesInfoSaveException(saved.Exception!);
        // Until now the last manifest needed its own.
        BundleCache.Clear(table.Name, except: table.Hash);
    }

    /// <summary>The table that belongs to a manifest. Null when that is none of this client.</summary>
    private AssetBundleInfo? FindTable(BundlesInfoHolder? info) => info?.Version == _version.ClientVerString ? info.Table : null;
}

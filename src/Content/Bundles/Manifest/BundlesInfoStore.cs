namespace QN.Bundles.AssetBundles;

/// <summary>
/// Keeps the manifest of the server's bundles up to date, and a copy of it on this device: with that the game starts without the network.
/// Whatever the server sends, only a manifest of this client takes the place of the last good one, and only together with its table of what needs what.
/// </summary>
internal sealed class BundlesInfoStore
{
    private readonly AssetBundleLoaderSettings _settings;
    private readonly VersionInfo _version;

    /// <summary>What has to do for bundles whose newest version could not be had, or does not count yet.</summary>
    private readonly Dictionary<string, AssetBundleInfo> _older = [];

    /// <summary>All that the game has of this manifest is here in its newest version.</summary>
    private BundlesInfoHolder? _complete;

    /// <summary>The last manifest as the server sent it, and its table, until it is saved.</summary>
    private (string Text, AssetBundleInfo Table)? _unsaved;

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
            BundlesInfo = saved;
        if (settings.OpensWhatIsHere) MakeDo();
    }

    public LocalBundles Local { get; }

    /// <summary>What the server has told last. Null when it never has.</summary>
    public BundlesInfoHolder? BundlesInfo { get; private set; }

    /// <summary>The server has never had a manifest, and says so: all bundles are the client's own.</summary>
    public bool HasServerNone { get; private set; }

    public bool CheckBundlesInfoLastUpdateTime => Time.Real - _bundlesInfoLastUpdateTime < _settings.InfoExpirationTime;

    private bool HasInfo => BundlesInfo != null || Local.HasClientInfo;

    /// <summary>The version that the game wants: the server's, or that of the program when the server has told of none.</summary>
    public AssetBundleInfo? FindBundleInfo(string bundleName)
    {
        AssetBundleInfo? info = BundlesInfo?.Find(bundleName) ?? Local.FindClientInfo(bundleName);
        // What the makers have taken back may still be wanted by the last configs.
        if (info == null) return Local.FindNewest(bundleName);
        return _older.TryGetValue(bundleName, out AssetBundleInfo? older) && (_settings.OpensWhatIsHere || Local.FindFile(info) == null) ? older : info;
    }

    /// <summary>Only now does the next start get this manifest: without a network, half of what was published would not fit the rest.</summary>
    public async Promise NoteAllIsHere()
    {
        await Save();
        _complete = BundlesInfo;
    }

    /// <summary>The game goes on with the newest versions that are here. False when it does so already, or when some are still on their way.</summary>
    public bool UseNewest()
    {
        if (_complete != BundlesInfo || _older.Count == 0) return false;
        _older.Clear();
        MakeDo();
        CacheCleanUtility.ClearOtherVersions(BundlesInfo!.AssetBundles.Where(info => Local.FindFile(info) != null));
        return true;
    }

    /// <summary>Until the next manifest comes, wants nothing newer of a bundle than the newest version that is on this device.</summary>
    public void MakeDo()
    {
        if (BundlesInfo == null) return;
        foreach (AssetBundleInfo info in BundlesInfo.AssetBundles)
            if (Local.FindFile(info) == null && Local.FindNewest(info.Name) is { } older) _older.TryAdd(info.Name, older);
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
        if (_settings.OpensWhatIsHere && BundlesInfo?.HasSameVersions(received) == true)
        {
            _bundlesInfoLastUpdateTime = Time.Real;
            return;
        }
        _unsaved = (text, table);
        if (BundlesInfo == null || !_settings.OpensWhatIsHere) await Save();
        AssetBundleInfo?[] inUse = _settings.OpensWhatIsHere ? [.. received.AssetBundles.Select(info => FindBundleInfo(info.Name))] : [];
        BundlesInfo = received;
        _bundlesInfoLastUpdateTime = Time.Real;
        _older.Clear();
        foreach (AssetBundleInfo info in inUse.OfType<AssetBundleInfo>())
            if (info.Hash != received.Find(info.Name)!.Hash && Local.FindFile(info) != null) _older[info.Name] = info;
        if (_settings.OpensWhatIsHere) MakeDo();
    }

    private async Promise Save()
    {
        if (_unsaved is not var (text, table)) return;
        XmlSaveResult saved = await Frames.InBackground(() => XmlUtils.SaveXmlContent(text, _settings.InfoFilename, encrypt: false, withBackup: false));
        if (!saved.Success) throw new BundlesInfoSaveException(saved.Exception!);
        _unsaved = null;
        // Until now the last manifest needed its own.
        BundleCache.Clear(table.Name, except: table.Hash);
    }

    /// <summary>The table that belongs to a manifest. Null when that is none of this client.</summary>
    private AssetBundleInfo? FindTable(BundlesInfoHolder? info) => info?.Version == _version.ClientVerString ? info.Table : null;
}

using System.Diagnostics.CodeAnalysis;

namespace QN.Bundles.AssetBundles;

/// <summary>
/// Keeps the manifest of the server's bundles up to date, and a copy of it on this device: with that the game starts without the network.
/// Whatever the server sends, only a manifest of this client takes the place of the last good one.
/// </summary>
internal sealed class BundlesInfoStore
{
    private readonly AssetBundleLoaderSettings _settings;
    private readonly VersionInfo _version;
    private readonly CacheCleanUtility _cacheCleanUtility;
    private BundlesInfoHolder? _bundlesInfo;
    private double _bundlesInfoLastUpdateTime = double.NegativeInfinity;
    private Promise _waitBundlesInfoPromise = Promise.Resolved();

    public BundlesInfoStore(AssetBundleLoaderSettings settings, VersionInfo version)
    {
        _settings = settings;
        _version = version;
        _cacheCleanUtility = new CacheCleanUtility(settings.EnableRemoteBundles, version);
        BundlesInfoHolder? saved = BundlesInfoHolder.TryCreateFromSave(settings.InfoFilename);
        if (IsOfThisClient(saved)) _bundlesInfo = saved;
        else SafeCallWrapper.Call(() => XmlUtils.DeleteSavedXmlDocument(settings.InfoFilename), nameof(XmlUtils.DeleteSavedXmlDocument));
    }

    private bool CheckBundlesInfoLastUpdateTime => Time.Real - _bundlesInfoLastUpdateTime < _settings.InfoExpirationTime;

    public AssetBundleInfo? FindBundleInfo(string bundleName) => _bundlesInfo?.AssetBundles.Find(info => info.Name == bundleName);

    /// <summary>Everybody who waits at the same time shares one request.</summary>
    /// <param name="request">Asks the server for the manifest.</param>
    public Promise WaitBundlesInfo(Func<Promise<WebResponse>> request)
    {
        if (!_waitBundlesInfoPromise.IsPending && !CheckBundlesInfoLastUpdateTime) _waitBundlesInfoPromise = GetBundlesInfo(request);
        return _waitBundlesInfoPromise;
    }

    private async Promise GetBundlesInfo(Func<Promise<WebResponse>> request)
    {
        WebResponse response = await Ask(request);
        if (response.IsSuccess && BundlesInfoHolder.TryCreateFromText(response.DataAsText) is { } received && IsOfThisClient(received))
            Keep(received, response.DataAsText);
        else if (response.IsSuccess || _bundlesInfo == null) GoOnAfter(new BundlesInfoXmlException(response));
        _cacheCleanUtility.TryCleanCache(_bundlesInfo!.AssetBundles);
    }

    private static async Promise<WebResponse> Ask(Func<Promise<WebResponse>> request)
    {
        try
        {
            WebResponse response = await request();
            return response.IsSuccess ? response : WebResponse.Invalid;
        }
        catch (Exception error)
        {
            Log.TraceException(error);
            return WebResponse.Invalid;
        }
    }

    private void Keep(BundlesInfoHolder received, string text)
    {
        XmlSaveResult saved = XmlUtils.SaveXmlContent(text, _settings.InfoFilename, encrypt: false, withBackup: false);
        if (!saved.Success)
        {
            GoOnAfter(new BundlesInfoSaveException(saved.Exception!));
            return;
        }
        _bundlesInfo = received;
        _bundlesInfoLastUpdateTime = Time.Real;
    }

    /// <summary>Behind a hotel's login page or on a full disk, the manifest that is there still serves.</summary>
    private void GoOnAfter(Exception problem)
    {
        Log.TraceException(problem);
        if (_bundlesInfo == null) throw problem;
    }

    private bool IsOfThisClient([NotNullWhen(true)] BundlesInfoHolder? info) => info?.Version == _version.ClientVerString;
}

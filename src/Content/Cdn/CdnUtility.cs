namespace QN.CDN;

public sealed class CdnUtility<TMode>(CdnSettings<TMode> settings) : ICdnUtility where TMode : notnull
{
    private readonly UrlCache _urls = new();

    public string GetBaseCdn(int index) => GetCustomCdn(index, settings.BaseCdns);

    public string GetCustomCdn(int index, string[] baseCdns) => index >= 0 && index < baseCdns.Length ? baseCdns[index] : "";

    public string GetUrlFromCache(string baseCdn, string relativeUrl) => _urls.GetUrl(baseCdn, relativeUrl);

    public void ChangeMode(TMode mode)
    {
        settings.CurrentMode = mode;
        _urls.Clear();
    }

    public void ChangeBundlesMode(TMode mode)
    {
        settings.CurrentBundlesMode = mode;
        _urls.Clear();
    }

    public void ChangeConfigsMode(TMode mode)
    {
        settings.CurrentConfigsMode = mode;
        _urls.Clear();
    }

    public void ChangeEnableCdnConfigs(bool enable) => settings.CdnConfigsLoadIsActive = enable;
}

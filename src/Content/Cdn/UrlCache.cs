namespace QN.CDN;

/// <summary>Joined addresses, so that asking for the same one again makes no new text.</summary>
public sealed class UrlCache
{
    private readonly Dictionary<string, Dictionary<string, string>> _urls = [];

    public string GetUrl(string baseUrl, string relativeUrl)
    {
        if (string.IsNullOrEmpty(baseUrl) || string.IsNullOrEmpty(relativeUrl)) return "";
        string known = TryGet(baseUrl, relativeUrl);
        if (known.Length > 0) return known;
        string url = Create(baseUrl, relativeUrl);
        Store(baseUrl, relativeUrl, url);
        return url;
    }

    public string TryGet(string baseUrl, string relativeUrl) =>
        _urls.TryGetValue(baseUrl, out Dictionary<string, string>? urls) ? urls.GetValueOrDefault(relativeUrl, "") : "";

    public static string Create(string baseUrl, string relativeUrl) => baseUrl + "/" + relativeUrl;

    public void Store(string baseUrl, string relativeUrl, string url)
    {
        if (!_urls.TryGetValue(baseUrl, out Dictionary<string, string>? urls)) _urls[baseUrl] = urls = [];
        urls[relativeUrl] = url;
    }

    public void Clear() => _urls.Clear();
}

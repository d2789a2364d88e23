namespace QN.CDN;

/// <summary>Base addresses by their place in the list, and whole addresses made of them. What cannot be answered is the empty text.</summary>
public interface ICdnUtility
{
    string GetBaseCdn(int index);
    string GetUrlFromCache(string baseCdn, string relativeUrl);
    string GetCustomCdn(int index, string[] baseCdns);
}

using System.Net;

namespace QN.Web;

public static class WebAddress
{
    private static readonly IPNetwork[] NearNetworks =
    [
        .. new[]
        {
            "0.0.0.0/8", "10.0.0.0/8", "100.64.0.0/10", "127.0.0.0/8", "169.254.0.0/16", "172.16.0.0/12", "192.168.0.0/16", "::/127", "fc00::/7", "fe80::/10",
        }.Select(IPNetwork.Parse),
    ];

    /// <summary>Nobody on the way can read what is sent there: it goes over https, or does not leave this machine.</summary>
    public static bool IsPrivate(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    /// <summary>
    /// It leads to this machine, or to another one in the player's own network. A name in the internet may too, but then nobody there has a certificate for it.
    /// </summary>
    public static bool IsNear(Uri address)
    {
        string host = address.DnsSafeHost.TrimEnd('.');
        if (!IPAddress.TryParse(host, out IPAddress? ip)) return !host.Contains('.') || host.EndsWith(".local", StringComparison.OrdinalIgnoreCase);
        return Array.Exists(NearNetworks, network => network.Contains(ip.IsIPv4MappedToIPv6 ? ip.MapToIPv4() : ip));
    }
}

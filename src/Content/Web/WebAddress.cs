namespace QN.Web;

public static class WebAddress
{
    /// <summary>Nobody on the way can read what is sent there: it goes over https, or does not leave this machine.</summary>
    public static bool IsPrivate(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
}

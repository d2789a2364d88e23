using System.Globalization;
using System.Text;

namespace QN.Web;

/// <summary>What goes out with a request beside its address. Every helper answers the changed record, so that calls chain.</summary>
public record struct WebRequestSettings
{
    private Dictionary<string, string?>? _headers;

    /// <summary>In the order in which they were added. Copies of the record share them.</summary>
    public readonly IReadOnlyDictionary<string, string?> Headers => _headers ?? [];

    public byte[]? Body { get; set; }

    public TimeSpan? Timeout { get; set; }

    /// <summary>The only public key that the server may have, as upper-case hexadecimal digits. Empty: the system's own check.</summary>
    public string? CustomSslPublicKey { get; set; }

    public WebRequestSettings AddHeader(string name, string? value)
    {
        (_headers ??= []).Add(name, value);
        return this;
    }

    public WebRequestSettings AddJsonContentTypeHeader() => AddHeader("Content-Type", "application/json");

    public WebRequestSettings AddFormContentTypeHeader() => AddHeader("Content-Type", "application/x-www-form-urlencoded");

    public WebRequestSettings AddContentLength() => AddHeader("Content-Length", Body?.Length.ToString(CultureInfo.InvariantCulture));

    public WebRequestSettings SetJsonBody(string json)
    {
        Body = new UTF8Encoding(false).GetBytes(json);
        AddJsonContentTypeHeader();
        return AddContentLength();
    }

    public WebRequestSettings SetFormBody(IEnumerable<KeyValuePair<string, string>> form)
    {
        Body = Encoding.ASCII.GetBytes(string.Join('&', form.Select(static field => $"{Encode(field.Key)}={Encode(field.Value)}")));
        AddFormContentTypeHeader();
        return AddContentLength();

        static string Encode(string text) => Uri.EscapeDataString(text).Replace("%20", "+");
    }

    public WebRequestSettings AddBearerAuthorization(string token) => AddHeader("Authorization", "Bearer " + token);

    public WebRequestSettings AddIfNoneMatch(string? etag) => AddHeader("If-None-Match", etag);
}

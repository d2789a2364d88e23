/*
 * Carries a request from its settings to its handler. Send builds an exchange, Apply copies
 * headers, body, time limit and certificate check onto it, and Watch, run as a routine on the
 * host, sends it and waits until it is done. The setup has to be finished before the routine
 * starts, since Watch begins by sending. The caller's WebRequest and the later WebResponse wrap
 * the same exchange.
 */
namespace QN.Web;

/// <summary>Sends requests and watches them frame by frame for as long as its host lives.</summary>
internal sealed class EngineWebRequestManager(Component host, LogFormatCallback logFormat, LogExceptionCallback logException) : IWebRequestManagerImpl
{
    /// <summary>
    /// Logged in place of an Authorization value, so that a refused header does not put a token
    /// into the log.
    /// </summary>
    private const string Secret = "***";

    public WebRequest Send(string url, HttpMethod method, Action<WebResponse> onResponse, Func<WebRequestSettings, WebRequestSettings>? initSettings = null)
    {
        WebRequestSettings settings = initSettings?.Invoke(default) ?? default;
        var exchange = new HttpExchange(Translate(method), url);
        Apply(settings, exchange);
        host.StartRoutine(Watch(exchange, onResponse));
        return new WebRequest(exchange);
    }

    private static System.Net.Http.HttpMethod Translate(HttpMethod method) => method switch
    {
        HttpMethod.Get => System.Net.Http.HttpMethod.Get,
        HttpMethod.Post => System.Net.Http.HttpMethod.Post,
        HttpMethod.Put => System.Net.Http.HttpMethod.Put,
        _ => throw new InvalidOperationException("Unknown method: " + method),
    };

    private void Apply(WebRequestSettings settings, HttpExchange exchange)
    {
        foreach ((string name, string? value) in settings.Headers)
        {
            // The transport counts for itself.
            if (name == "Content-Length" || exchange.TrySetHeader(name, value)) continue;
            // A refused header is reported and left out; the loop goes on with the next one and
            // the request is still sent.
            logFormat(TraceType.Error, "Failed to set header: '{0}' => '{1}'", name,
                name.Equals("Authorization", StringComparison.OrdinalIgnoreCase) ? Secret : value);
            logException(new InvalidArgumentException("header", "no valid header", name));
        }
        exchange.Body = settings.Body;
        // Cuts off fractions of a second: 2.9 seconds become 2, and 0.5 becomes 0.
        if (settings.Timeout is { } timeout) exchange.TimeLimit = TimeSpan.FromSeconds(Math.Floor(timeout.TotalSeconds));
        if (!string.IsNullOrEmpty(settings.CustomSslPublicKey))
            exchange.AcceptsCertificate = new CustomCertificateValidator(settings.CustomSslPublicKey).ValidateCertificate;
    }

    private IEnumerator<Wait> Watch(HttpExchange exchange, Action<WebResponse> onResponse)
    {
        exchange.Send();
        yield return Wait.Until(() => exchange.IsDone);
        // Only the handler is guarded, so what it throws is logged and does not reach the
        // routine's runner. The wait stays outside because C# allows no yield return in a try
        // block with a catch.
        try
        {
            onResponse(new WebResponse(exchange));
        }
        catch (Exception exception)
        {
            logException(exception);
        }
    }
}

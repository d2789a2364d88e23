/*
 * Offers GET and POST as short calls on top of one EngineWebRequestManager, which is created with
 * this object and does the work. A PUT has no short call here and goes through GetImplementation
 * and its Send.
 */
namespace QN.Web;

/// <summary>Through this the game talks to servers.</summary>
public sealed class WebRequestManager(Component host, LogFormatCallback logFormat, LogExceptionCallback logException)
{
    private readonly EngineWebRequestManager _implementation = new(host, logFormat, logException);

    public IWebRequestManagerImpl GetImplementation() => _implementation;

    public WebRequest Get(string url, Action<WebResponse> onResponse, Func<WebRequestSettings, WebRequestSettings>? initSettings = null) =>
        _implementation.Send(url, HttpMethod.Get, onResponse, initSettings);

    public WebRequest Post(string url, Action<WebResponse> onResponse, Func<WebRequestSettings, WebRequestSettings>? initSettings = null) =>
        _implementation.Send(url, HttpMethod.Post, onResponse, initSettings);
}

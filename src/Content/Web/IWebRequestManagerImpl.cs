namespace QN.Web;

public interface IWebRequestManagerImpl
{
    /// <summary>The handler is called once, on the frame's thread, in a later frame, however the request ends.</summary>
    WebRequest Send(string url, HttpMethod method, Action<WebResponse> onResponse, Func<WebRequestSettings, WebRequestSettings>? initSettings = null);
}

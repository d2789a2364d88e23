namespace QN.CDN;

/// <summary>Asks one base address after the other until one has what is wanted.</summary>
public sealed class CdnRequest(ICdnUtility utility, WebRequestManager requestManager)
{
    public WebRequestManager RequestManager => requestManager;

    /// <summary>
    /// Resolves with the first good answer, or with the last bad one: the caller reads which. Only a missing address rejects.
    /// That an optional file is missing or forbidden is not worth an error in the log.
    /// </summary>
    public Promise<WebResponse> Get(string relativeUrl, bool isOptional,
        Func<WebRequestSettings, WebRequestSettings>? initSettings = null, string[]? overrideCdns = null)
    {
        var promise = new Promise<WebResponse>();
        Send(0);
        return promise;

        void Send(int index)
        {
            string baseCdn = FindBase(index);
            if (baseCdn.Length == 0)
            {
                promise.Reject(new ArgumentException("Invalid baseCdnIndex"));
                return;
            }
            requestManager.Get(utility.GetUrlFromCache(baseCdn, relativeUrl), response => Receive(index, response), initSettings);
        }

        void Receive(int index, WebResponse response)
        {
            try
            {
                if (!response.IsSuccess && FindBase(index + 1).Length > 0)
                {
                    Send(index + 1);
                    return;
                }
                if (!response.IsSuccess && !(isOptional && (response.IsNotFound || response.IsForbidden)))
                    Log.TraceErrorFormat(LogTag.Cdn, "OnSendFailed: All requests to '{0}' failed (statusCode: {1})", relativeUrl, response.StatusCode);
            }
            catch (Exception exception)
            {
                Log.TraceException(exception, true);
                response = WebResponse.Invalid;
            }
            promise.Resolve(response);
        }

        string FindBase(int index) => overrideCdns == null ? utility.GetBaseCdn(index) : utility.GetCustomCdn(index, overrideCdns);
    }
}

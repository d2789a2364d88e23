namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Asks an ad server for ads, and tells it what became of them.</summary>
internal abstract class RequestManager<T>(AdCommonSettings common, AdNetworkSettings settings, Fetch fetch, string server) : IAdTracker where T : class
{
    public string ServiceKey => server.ToLowerInvariant();

    protected AdCommonSettings Common => common;

    public abstract Task<AdResponse<T>> SendRequest(AdRequest request);

    public async Task<bool> LoadImpressionImage(string imageUrl) => await Tell(imageUrl, "OnLoadImpressionImageFinished");

    public async Task SendClickTrackingRequest(string url) => await Tell(url, "OnClickTrackingRequestFinished");

    /// <summary>Sorts the answer: an ad, none, or an error.</summary>
    /// <param name="request">What is sent.</param>
    /// <param name="sent">The same for people to read.</param>
    /// <param name="read">Turns the answer of an address into an ad. Null for <see cref="Read"/>.</param>
    protected async Task<AdResponse<T>> Ask(AdRequest ad, FetchRequest request, string sent, Func<string, string, (ResponseStatus, T?)>? read = null)
    {
        FetchAnswer answer = await fetch.Ask(request with
        {
            TimeOut = ad.RequestTimer.Limit(settings.WebRequestTimeOut),
            Measure = (ad.RequestTimer, RequestTimer.AdRequest),
        });
        string address = Links.WithoutQuery(request.Url);
        NoteFailure("HandleRequestResult", address, answer);
        (ResponseStatus status, T? payload) = answer.IsSuccess ? (read ?? Read)(address, answer.Text) : (ResponseStatus.Error, null);
        return status == ResponseStatus.Success
            ? new AdResponse<T>(ad, status, payload, request.Url, "", "", ErrorDto.None)
            : new AdResponse<T>(ad, status, payload, request.Url, sent, answer.Text,
                status == ResponseStatus.Empty ? ErrorDto.None : new ErrorDto($"ServerError: {answer.StatusCode}", answer.Error));
    }

    /// <summary>The last word on an answer that could be read.</summary>
    protected virtual bool IsValid(T payload, string url) => true;

    /// <summary>What went wrong, in the words of the log.</summary>
    protected virtual string Describe(string url, string fault, long? status = null) =>
        $"{(status == null ? fault : $"{fault} = {status}")}, url = '{url}'";

    private (ResponseStatus, T?) Read(string url, string text)
    {
        if (text.Length == 0)
        {
            common.Warning("Quarnel.{0}RequestManager.HandleRequestResult: {1}", server, Describe(url, "response is empty"));
            return (ResponseStatus.Empty, null);
        }
        if (TryDeserialize(text) is { } payload) return (IsValid(payload, url) ? ResponseStatus.Success : ResponseStatus.Error, payload);
        common.Error("Quarnel.{0}RequestManager.HandleRequestResult: {1}", server, Describe(url, "response is invalid"));
        return (ResponseStatus.Error, null);
    }

    private void NoteFailure(string operation, string url, FetchAnswer answer)
    {
        if (answer.IsConnectionError) common.Warning("Quarnel.{0}RequestManager.{1}: {2}", server, operation, Describe(url, "connection error"));
        else if (answer.IsProtocolError)
            common.Error("Quarnel.{0}RequestManager.{1}: {2}", server, operation, Describe(url, "protocol error", answer.StatusCode));
    }

    private T? TryDeserialize(string json)
    {
        try
        {
            return NetworkJson.Read<T>(json);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.{0}ResponseSerializer.TryDeserialize: invalid response format: '{1}', json = '{2}'", server, exception.Message,
                $"{json.Length} letters");
            common.LogExceptionCallback(exception);
            return null;
        }
    }

    private async Task<bool> Tell(string url, string operation)
    {
        FetchAnswer answer = await fetch.Ask(new FetchRequest(url, settings.WebRequestTimeOut) { Headers = UserAgentProvider.Headers });
        NoteFailure(operation, Links.WithoutQuery(url), answer);
        return answer.IsSuccess;
    }
}

/// <summary>Tells an ad server that its ad was seen, and that it was clicked.</summary>
internal interface IAdTracker
{
    /// <summary>The server's name, in small letters.</summary>
    string ServiceKey { get; }

    Task<bool> LoadImpressionImage(string imageUrl);

    Task SendClickTrackingRequest(string url);
}

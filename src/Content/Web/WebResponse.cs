namespace QN.Web;

/// <summary>The end of a request, good or bad: whoever gets it reads how it went.</summary>
public readonly record struct WebResponse(HttpExchange? Exchange)
{
    public static readonly WebResponse Invalid = default;

    public bool IsSuccess =>
        Exchange is { IsDone: true, Outcome: not (HttpOutcome.ConnectionError or HttpOutcome.DataError) } && StatusCode is >= 200 and <= 299 or 304;

    /// <summary>0 when no answer came, -1 without a request.</summary>
    public long StatusCode => Exchange?.StatusCode ?? -1;

    /// <summary>No answer at all: unreachable, too slow or broken off.</summary>
    public bool IsTimeOut => Exchange?.Outcome == HttpOutcome.ConnectionError;

    public bool IsNotModified => StatusCode == 304;
    public bool IsForbidden => StatusCode == 403;
    public bool IsNotFound => StatusCode == 404;

    public byte[] Data => Exchange?.Bytes ?? [];
    public string DataAsText => Exchange?.Text ?? "";
    public string? ETag => Exchange?.AnswerHeader("ETag");
    public string? Error => Exchange?.Error;
    public string Mode => Exchange == null ? "" : WebRequest.Transport;
    public string Url => Exchange?.Url ?? "";

    public override string ToString() =>
        $"Mode: '{Mode}', Url: '{Url}', IsSuccess: {IsSuccess}, IsTimeOut: {IsTimeOut}, StatusCode: {StatusCode}, Error: '{Error}'";
}

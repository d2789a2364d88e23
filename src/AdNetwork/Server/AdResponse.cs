namespace Quarnel.VentrixAdNetwork.Internal;

internal enum ResponseStatus
{
    Error = 0,

    /// <summary>The server has no ad.</summary>
    Empty = 1,

    Success = 2,
}

/// <summary>What an ad server answered.</summary>
/// <param name="Payload">The answer as it was understood, if it was.</param>
/// <param name="Url">Where it was asked for.</param>
/// <param name="Sent">What was asked, and <paramref name="Received"/> what came: only when there is no ad.</param>
internal sealed record AdResponse<T>(AdRequest Request, ResponseStatus Status, T? Payload, string Url, string Sent, string Received, ErrorDto Error)
    where T : class
{
    public AdFailure ToFailure(CloseReason reason) => new(reason, Request.ToAdData() with
    {
        Url = Url,
        Request = Sent,
        Response = Received,
        ErrorName = Error.ErrorName,
        ErrorDetails = Error.ErrorDetails,
    });

    /// <summary>Nothing was sent.</summary>
    public static AdResponse<T> NotSent(AdRequest request, string errorName) =>
        new(request, ResponseStatus.Empty, null, "", "", "", new ErrorDto(errorName, ""));
}

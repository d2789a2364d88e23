namespace QN.Bundles.Exceptions;

/// <param name="request">The last one of many.</param>
public sealed class BundleRequestException(string baseUrl, string relativeUrl, string bundleName, HttpExchange request)
    : WrapperException($"All requests to '{relativeUrl}' (last base url: '{baseUrl}') for bundle '{bundleName}' failed ({Describe(request)})")
{
    private static string Describe(HttpExchange request) =>
        $"isDone: {request.IsDone}, isNetworkError: {request.Outcome == HttpOutcome.ConnectionError}, "
        + $"isHttpError: {request.Outcome == HttpOutcome.ProtocolError}, responseCode: {request.StatusCode}, "
        + $"error: '{request.Error}', url: '{request.Url}', webHandler: [ isDone: {request.IsDone}, assetBundle: null ]";
}

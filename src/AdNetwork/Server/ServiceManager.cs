/*
 * Takes one request from the refresh of the user to a complete ad. ProcessAdRequest sends it
 * through the RequestManager and leaves the building of the ad to the subclass's Assemble. Empty
 * and error answers are thrown as failures with different reasons, while Invalid only returns its
 * failure, so Assemble has to throw it.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>The way from a wish to an ad, the same for every ad server.</summary>
internal abstract class ServiceManager<T>(AdCommonSettings common, UserDetector user, RequestManager<T> requests) : IServiceManager where T : class
{
    protected AdCommonSettings Common => common;

    public async Task<CompleteAdResponse> ProcessAdRequest(AdRequest request)
    {
        var watch = RequestTimer.StartNew();
        await user.Refresh();
        AdResponse<T> response = await requests.SendRequest(request);
        if (response.Status == ResponseStatus.Empty)
        {
            common.Warning("Quarnel.{0}.OnAdRequestDone: empty response", GetType().Name);
            throw response.ToFailure(CloseReason.NotAvailable);
        }
        if (response.Status == ResponseStatus.Error)
        {
            common.Error("Quarnel.{0}.OnAdRequestDone: error response status: {1}", GetType().Name, response.Error.ErrorName);
            throw response.ToFailure(CloseReason.Error_ErrorResponse);
        }
        // RequestManager's own reading gives Success only with a payload. A reader passed to its
        // Ask must keep to that too, as Assemble gets the payload unchecked.
        CompleteAdResponse ad = await Assemble(response, response.Payload!);
        // Reached only with a finished ad; after a throw the full time stays unrecorded. It
        // includes the user refresh.
        request.RequestTimer.Record(RequestTimer.FullRequest, watch);
        return ad;
    }

    /// <exception cref="AdFailure">The answer cannot be shown.</exception>
    protected abstract Task<CompleteAdResponse> Assemble(AdResponse<T> response, T payload);

    /// <summary>Tells why the answer is of no use.</summary>
    protected AdFailure Invalid(AdResponse<T> response, string operation, string fault, CloseReason reason = CloseReason.Error_InvalidResponse)
    {
        common.Error("Quarnel.{0}.{1}: {2}", GetType().Name, operation, fault);
        return response.ToFailure(reason);
    }
}

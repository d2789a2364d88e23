/*
 * Carries the end of an ad request up the call stack: the close reason, whose name is also the
 * message, and the ad's data.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>There is no ad, and why.</summary>
internal sealed class AdFailure(CloseReason reason, AdData data) : Exception($"{reason}")
{
    public CloseReason Reason => reason;

    public AdData AdData => data;

    public static AdFailure Of(CloseReason reason, AdRequest request, string url, ErrorDto error) =>
        new(reason, request.ToAdData() with { Url = url, ErrorName = error.ErrorName, ErrorDetails = error.ErrorDetails });
}

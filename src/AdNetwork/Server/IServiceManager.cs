namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Gets an ad from a server.</summary>
internal interface IServiceManager
{
    /// <exception cref="AdFailure">There is none.</exception>
    Task<CompleteAdResponse> ProcessAdRequest(AdRequest request);
}

/// <summary>Whether the server that gives the ads is there.</summary>
internal interface IServiceMonitor
{
    bool IsServiceAvailable(bool force);
}

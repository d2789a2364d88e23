namespace Quarnel.VentrixAdNetwork.Internal;

internal enum EndpointRegion
{
    Unknown = 0,
    Europe = 1,
    America = 2,

    /// <summary>And all the rest of the world.</summary>
    Asia = 3,
}

using System.Net;

namespace Quarnel.VentrixAdNetwork;

/// <summary>Knows the address under which this machine is seen from outside.</summary>
public interface IIpResolver
{
    event Action<IPAddress>? OnIpResolved;

    /// <summary>None until it is found.</summary>
    IPAddress? IP { get; }
}

namespace Quarnel.VentrixAdNetwork;

public interface IGeoResolver
{
    /// <summary>Three letters, or none until it is found.</summary>
    string CountryCode { get; }
}

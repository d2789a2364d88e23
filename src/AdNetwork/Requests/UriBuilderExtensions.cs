/*
 * Writes key and value pairs into an address as its query.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

internal static class UriBuilderExtensions
{
    /// <summary>Takes the place of the address's query.</summary>
    public static UriBuilder AddQueryParams(this UriBuilder address, IEnumerable<(string Key, string Value)> query)
    {
        // Escaping keeps separators inside a value from splitting it: key a with value x&y becomes
        // a=x%26y.
        address.Query = string.Join('&', query.Select(static pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}"));
        return address;
    }
}

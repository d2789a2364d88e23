/*
 * Builds the User-Agent text from the game's version and the network's own, and offers it alone
 * and as a header.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>How the game introduces itself to ad servers.</summary>
internal static class UserAgentProvider
{
    public const string Version = "2.4.1";

    /// <summary>
    /// Must stay above Headers: static initializers run in textual order.
    /// </summary>
    public static string UserAgent { get; } = $"Tillory/{ProjectContextResolver.Version.ClientShortVerString} com.qn.adnetwork/{Version}";

    public static IReadOnlyDictionary<string, string> Headers { get; } = new Dictionary<string, string> { ["User-Agent"] = UserAgent };
}

/*
 * Holds the keys that server and game must share, and keeps them in server.json so that they stay
 * the same from one start to the next. Open reads that file or, when there is none, makes new keys
 * and writes them. Settings then joins the keys with the server's address into NAME=value lines.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Tillory.Server;

/// <summary>What a game must know to be answered. Made at the first start, and kept in the server's data.</summary>
/// <param name="Country">Where all players seem to live. Empty for nowhere.</param>
public sealed record ServerKeys(
    string Country, string BrainCloudAppId, string BrainCloudSecretKey, string CustomAnalyticsAppId, string CustomAnalyticsApiKey, string HelpshiftRestApiKey)
{
    /// <summary>
    /// Reading and writing share these options, so the camel-case names written are the ones looked
    /// for.
    /// </summary>
    private static readonly JsonSerializerOptions Layout = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    public static ServerKeys Open(string folder)
    {
        string path = Path.Combine(folder, "server.json");
        // A file holding only the JSON word null counts as missing, while malformed JSON throws
        // before anything is overwritten.
        if (File.Exists(path) && JsonSerializer.Deserialize<ServerKeys>(File.ReadAllText(path), Layout) is { } known) return known;
        Directory.CreateDirectory(folder);
        // The upper bound is exclusive, so the number runs from 10000 to 99999 and has five
        // digits.
        var made = new ServerKeys("", RandomNumberGenerator.GetInt32(10000, 100000).ToString(System.Globalization.CultureInfo.InvariantCulture),
            Guid.NewGuid().ToString(), "tillory-local", Guid.NewGuid().ToString(), Guid.NewGuid().ToString("N"));
        File.WriteAllText(path, JsonSerializer.Serialize(made, Layout));
        return made;
    }

    /// <summary>As the game wants them in its environment.</summary>
    public IEnumerable<string> Settings(string address) =>
    [
        $"TILLORY_CdnAddress={address}",
        $"TILLORY_BrainCloudAddress={address}",
        $"TILLORY_BrainCloudAppId={BrainCloudAppId}",
        $"TILLORY_BrainCloudSecretKey={BrainCloudSecretKey}",
        $"TILLORY_CustomAnalyticsEndpoint={address}",
        $"TILLORY_CustomAnalyticsAppId={CustomAnalyticsAppId}",
        $"TILLORY_CustomAnalyticsApiKey={CustomAnalyticsApiKey}",
        $"TILLORY_TestBackendAddress={address}",
        $"TILLORY_AdServerAddress={address}",
        $"TILLORY_AdContentAddress={address}",
        $"TILLORY_AdIpAddress={address}/ads/ip",
        $"TILLORY_AdCountryAddress={address}/ads/country",
        $"TILLORY_AdEventsAddress={address}/ads",
        $"TILLORY_HelpshiftIssueUrl={address}/issues",
        $"TILLORY_HelpshiftRestApiKey={HelpshiftRestApiKey}",
    ];
}

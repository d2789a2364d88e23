using System.Text.Json;

namespace QN.Backend;

public static class BrainCloudExtensions
{
    /// <summary>The accounts of the current profile, by service. None when that cannot be found out.</summary>
    public static async Promise<IReadOnlyDictionary<string, string>> GetIdentities(this IBackendClient client)
    {
        if (!await TryReconnect(client)) return new Dictionary<string, string>();
        var answer = new Promise<IReadOnlyDictionary<string, string>>();
        client.Call("BrainCloudIdentity", "GetIdentities", new { },
            json => answer.Resolve(ReadIdentities(json)),
            (_, _, error) =>
            {
                Log.TraceErrorFormat(LogTag.BrainCloud, "BrainCloudExtensions.GetIdentities: {0}", error);
                answer.Resolve(new Dictionary<string, string>());
            });
        return await answer;
    }

    private static Promise<bool> TryReconnect(IBackendClient client)
    {
        if (client.IsAuthenticated) return Promise.Resolved(true);
        var answer = new Promise<bool>();
        client.Call("BrainCloudWrapper", "Reconnect", new { anonymousId = client.StoredAnonymousId },
            _ => answer.Resolve(true),
            (_, _, error) =>
            {
                Log.TraceErrorFormat(LogTag.BrainCloud, "BrainCloudExtensions.TryReconnect: {0}", error);
                answer.Resolve(false);
            });
        return answer;
    }

    private static Dictionary<string, string> ReadIdentities(string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        if (document.RootElement.TryGetProperty("data", out JsonElement data) && data.ValueKind == JsonValueKind.Object
            && data.TryGetProperty("identities", out JsonElement identities) && identities.ValueKind == JsonValueKind.Object)
            return identities.EnumerateObject().ToDictionary(static identity => identity.Name, static identity => identity.Value.ToString());
        Log.TraceError(LogTag.BrainCloud, "BrainCloudExtensions.GetIdentities: Identities is not found");
        return [];
    }
}

/*
 * Fetches the switch document of the running app from the content server and turns it into a
 * RemoteConfig. LoadRemoteConfig takes the app from AppConfigProvider and the base address from
 * CdnConfigurator, joins them into the document's address and asks once. A missing app or address,
 * a failed answer and a body that cannot be parsed are logged and end as null.
 */
using System.Text.Json.Serialization;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>The makers' switch for all players.</summary>
/// <param name="StartSession">The first start of the game that has ads. Below 0: every one.</param>
internal sealed record RemoteConfig(
    [property: JsonPropertyName("is_enabled")] bool IsEnabled = false, [property: JsonPropertyName("start_session")] int StartSession = 0);

/// <summary>Where the network's documents are.</summary>
internal sealed class CdnConfigurator(AdNetworkSettings settings)
{
    /// <summary>Empty when there is no such server.</summary>
    public string BaseUrl => settings.Servers.Content is { Length: > 0 } address ? $"{address}/quarnel-ads-{(settings.IsQa ? "qa" : "prod")}" : "";
}

internal sealed class RemoteConfigLoader(AdCommonSettings common, AdNetworkSettings settings, CdnConfigurator cdn, AppConfigProvider apps, Fetch fetch)
{
    /// <summary>None when nobody could say.</summary>
    public async Task<RemoteConfig?> LoadRemoteConfig()
    {
        if (apps.CurrentConfig is not { } app || cdn.BaseUrl.Length == 0)
        {
            common.Info("Quarnel.RemoteConfigLoader.LoadRemoteConfig: no app config available");
            return null;
        }
        // Spaces become underscores and nothing else is changed: the app "My Game" is looked up as
        // /configs/My_Game.json under the base address.
        string url = $"{cdn.BaseUrl}/configs/{app.Name.Replace(' ', '_')}.json";
        FetchAnswer answer = await fetch.Ask(new FetchRequest(url, settings.BackgroundWebRequestTimeOut));
        if (!answer.IsSuccess)
        {
            common.Warning("Quarnel.RemoteConfigLoader.OnRequestFinished: request to '{0}' failed with status code {1} and error '{2}'",
                url, answer.StatusCode, answer.Error);
            return null;
        }
        try
        {
            // A field that the document lacks keeps its default, so "{}" gives a switch that is
            // off, with StartSession 0.
            return NetworkJson.Read<RemoteConfig>(answer.Text);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.RemoteConfigLoader.OnRequestFinished: parse config from json failed = '{0}', exception = {1}", answer.Size, exception);
            common.LogExceptionCallback(exception);
            return null;
        }
    }
}

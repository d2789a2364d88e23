using Tillory.Server;

namespace Tillory.Tests;

/// <summary>Builds have a backend while this lives. Takes effect with the next start of the game.</summary>
internal sealed class CloudSettings : IDisposable
{
    private readonly string[] _names;

    public CloudSettings(string address, string appId = "12345", string secret = "secret") : this(
        [$"TILLORY_BrainCloudAddress={address}", $"TILLORY_BrainCloudAppId={appId}", $"TILLORY_BrainCloudSecretKey={secret}"]) { }

    public CloudSettings(LocalServer server, ServerKeys keys) : this(keys.Settings(server.Address)) { }

    private CloudSettings(IEnumerable<string> settings)
    {
        (string Name, string Value)[] pairs = [.. settings.Select(static setting => setting.Split('=', 2)).Select(static pair => (pair[0], pair[1]))];
        foreach ((string name, string value) in pairs) Environment.SetEnvironmentVariable(name, value);
        _names = [.. pairs.Select(static pair => pair.Name)];
    }

    public void Dispose()
    {
        foreach (string name in _names) Environment.SetEnvironmentVariable(name, null);
    }
}

using System.Text.Json;

namespace Tillory.Context;

/// <summary>
/// Keys, ids and addresses of the services that the game may use. They come with the build, never with its source: from the environment
/// ("TILLORY_AmplitudeApiKey"), else from the file "services.prod.json", "services.int.json" or "services.dev.json" among the content.
/// A service without its keys is off.
/// </summary>
public sealed class ServiceKeys(IReadOnlyDictionary<string, string> keys)
{
    private const string EnvironmentPrefix = "TILLORY_";

    /// <summary>Empty when the build was given none.</summary>
    public string this[string name] => Environment.GetEnvironmentVariable(EnvironmentPrefix + name) ?? keys.GetOrElse(name, "");

    public static ServiceKeys Read(BuildType type) => new(ReadFile(Path.Combine(AppPaths.Content, $"services.{GetName(type)}.json")));

    private static string GetName(BuildType type) => type switch
    {
        BuildType.DEV => "dev",
        BuildType.INT => "int",
        _ => "prod",
    };

    private static Dictionary<string, string> ReadFile(string path)
    {
        if (!File.Exists(path)) return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.TraceException(new WrapperException($"{path} cannot be read: a map of names to texts is expected.", exception));
            return [];
        }
    }
}

using System.Text.Encodings.Web;
using System.Text.Json;

namespace QN.Backend;

/// <summary>Reads and writes what the backend understands: names exactly as in the records, unknown ones skipped.</summary>
public sealed class BackendJsonSerializer : IJsonSerializer
{
    // Escaping every quote and letter would make a saved game half as long again.
    private static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public T? ToObject<T>(string json, bool replaceTypePropertyName) => JsonSerializer.Deserialize<T>(json, Options);

    public string ToJson<T>(T obj, bool replaceTypePropertyName) => JsonSerializer.Serialize<object?>(obj, Options);
}

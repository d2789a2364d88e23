using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quarnel.AdCommon;

/// <summary>How configs, histories and texts of ads are read and written: by their exact names, none left out.</summary>
internal static class AdJson
{
    private static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("It holds nothing.");
}

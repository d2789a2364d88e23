/*
 * Reads and writes JSON with option sets that build on each other: Readable copies WithoutNulls,
 * which copies Compact, so a change to Compact reaches reading and each way of writing.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Servers write names in letters of any size, and more than we know of.</summary>
internal static class NetworkJson
{
    private static readonly JsonSerializerOptions Compact = new()
    {
        PropertyNameCaseInsensitive = true,
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private static readonly JsonSerializerOptions WithoutNulls = new(Compact) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };
    private static readonly JsonSerializerOptions Readable = new(WithoutNulls) { WriteIndented = true };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Compact);

    public static string WriteWithoutNulls<T>(T value) => JsonSerializer.Serialize(value, WithoutNulls);

    public static string WriteReadable<T>(T value) => JsonSerializer.Serialize(value, Readable);

    /// <summary>
    /// The text "null" is valid JSON and gives a null object. It throws the same exception type as
    /// malformed text, so a caller never gets null.
    /// </summary>
    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Compact) ?? throw new JsonException("It holds nothing.");
}

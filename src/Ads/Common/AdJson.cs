using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Quarnel.AdCommon;

/// <summary>How configs, histories and texts of ads are read and written: by their exact names.</summary>
internal static class AdJson
{
    private static readonly JsonSerializerOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IgnoreReadOnlyProperties = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutNulls } },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("It holds nothing.");

    /// <summary>A null, whoever wrote it, means the same as nothing at all.</summary>
    private static void LeaveOutNulls(JsonTypeInfo type)
    {
        foreach (JsonPropertyInfo property in type.Properties)
        {
            if (property.Set is not { } set) continue;
            property.Set = (owner, value) =>
            {
                if (value == null) return;
                if (value is IList { IsFixedSize: false } list)
                    while (list.Contains(null)) list.Remove(null);
                set(owner, value);
            };
        }
    }
}

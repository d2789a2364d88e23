using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Tillory.Context;

public static class JsonUtils
{
    public static LibraryJsonSerializer Serializer { get; } = new(CreateNewSerializer());

    /// <summary>
    /// Writes compact JSON that may stand in a web page: no empty members, enumerations by name, times in UTC. Whoever reads it is told an object's
    /// class where another one might be expected.
    /// </summary>
    public static JsonSerializer CreateNewSerializer() => JsonSerializer.Create(new JsonSerializerSettings
    {
        NullValueHandling = NullValueHandling.Ignore,
        Culture = CultureInfo.InvariantCulture,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        Formatting = Formatting.None,
        TypeNameHandling = TypeNameHandling.Auto,
        StringEscapeHandling = StringEscapeHandling.EscapeHtml,
        Converters = [new StringEnumConverter()],
    });
}

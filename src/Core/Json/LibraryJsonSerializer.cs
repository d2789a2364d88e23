using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace QN.Utils.Serializers;

/// <summary>The program's JSON serializer. Errors reach the caller; <see cref="JsonSerializerExtensions.TryParse"/> reports them instead.</summary>
public sealed class LibraryJsonSerializer : IJsonSerializer
{
    private const string InternalTypeName = "\"$type\"";
    private const string StoredTypeName = "\"__type\"";

    private readonly JsonSerializer _serializer;

    /// <summary>Takes the serializer over, with all its settings except for the one that resolves type names.</summary>
    public LibraryJsonSerializer(JsonSerializer serializer)
    {
        _serializer = serializer;
        _serializer.SerializationBinder = new PayloadBinder();
    }

    public string ToJson<T>(T obj, bool replaceTypePropertyName)
    {
        var text = new StringWriter(CultureInfo.InvariantCulture);
        using (var writer = new JsonTextWriter(text)) _serializer.Serialize(writer, obj);
        return replaceTypePropertyName ? text.ToString().Replace(InternalTypeName, StoredTypeName) : text.ToString();
    }

    public T? ToObject<T>(string json, bool replaceTypePropertyName)
    {
        using JsonTextReader reader = CreateReader(json, replaceTypePropertyName);
        return _serializer.Deserialize<T>(reader);
    }

    /// <summary>Fills an object that is there already.</summary>
    public void Populate(object obj, string json, bool replaceTypePropertyName)
    {
        using JsonTextReader reader = CreateReader(json, replaceTypePropertyName);
        _serializer.Populate(reader, obj);
    }

    public void PopulateFromToken(object obj, JToken startToken)
    {
        using JsonReader reader = startToken.CreateReader();
        _serializer.Populate(reader, obj);
    }

    public JObject ToJObject(string json, bool replaceTypePropertyName)
    {
        using JsonTextReader reader = CreateReader(json, replaceTypePropertyName);
        JObject result = JObject.Load(reader);
        // Anything but the end is an error, which the reader throws.
        while (reader.Read()) { }
        return result;
    }

    // A text that looks like a date stays the text that was sent.
    private static JsonTextReader CreateReader(string json, bool replaceTypePropertyName) =>
        new(new StringReader(replaceTypePropertyName ? json.Replace(StoredTypeName, InternalTypeName) : json)) { DateParseHandling = DateParseHandling.None };
}

namespace QN.Utils.Serializers;

/// <summary>With <c>replaceTypePropertyName</c> the type name of a derived object travels as "__type" instead of "$type".</summary>
public interface IJsonSerializer
{
    T? ToObject<T>(string json, bool replaceTypePropertyName);

    string ToJson<T>(T obj, bool replaceTypePropertyName);
}

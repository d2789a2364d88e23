using Newtonsoft.Json.Linq;

namespace QN.Utils.Serializers;

public static class JsonLibraryUtils
{
    public static bool IsEmptyJson(string? json) => json is null or "" or "{}" or "[]";

    /// <summary>Looks at the first and last character only.</summary>
    public static bool IsValidJson(string? rawJson) => rawJson is ['{', .., '}'] or ['[', .., ']'];

    public static JsonTokenizeResult TokenizeStateJson(LibraryJsonSerializer serializer, string? json, bool replaceTypePropertyName, out JObject? result)
    {
        result = null;
        if (IsEmptyJson(json)) return JsonTokenizeResult.NullInput;
        if (!IsValidJson(json)) return JsonTokenizeResult.InvalidStartToken;
        try
        {
            result = serializer.ToJObject(json!, replaceTypePropertyName);
            return JsonTokenizeResult.Success;
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, true);
            return JsonTokenizeResult.TokenizeException;
        }
    }
}

using System.Diagnostics.CodeAnalysis;

namespace QN.Utils.Serializers;

public static class JsonSerializerExtensions
{
    /// <summary>Reads a text with "__type" names. An error is logged and answered with false.</summary>
    public static bool TryParse<T>(this IJsonSerializer serializer, string json, [MaybeNull] out T result)
    {
        try
        {
            result = serializer.ToObject<T>(json, true);
            return true;
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, true);
            result = default;
            return false;
        }
    }
}

namespace QN.Utils;

/// <summary>Reads typed values from the plain maps and lists that a JSON reader makes.</summary>
public static class JsonExtensions
{
    /// <summary>Empty when the key is missing, null when its value is no text.</summary>
    public static string? GetStr(this IReadOnlyDictionary<string, object?> dict, string key) =>
        dict.TryGetValue(key, out object? value) ? value as string : "";

    public static bool GetBool(this IReadOnlyDictionary<string, object?> dict, string key) =>
        dict.GetValueOrDefault(key) switch
        {
            null => false,
            bool value => value,
            var other => Misfit<bool>(key, other),
        };

    /// <summary>Also reads a number that is written as a text: a fraction is cut off, one that is too large reads as the smallest there is.</summary>
    public static long GetLong(this IReadOnlyDictionary<string, object?> dict, string key) =>
        dict.GetValueOrDefault(key) switch
        {
            null => 0,
            long value => value,
            string text when ParsingExtensions.TrySafeParseToLong(text, out long whole) => whole,
            string text when ParsingExtensions.TrySafeParseToFloat(text, out float number) => number < long.MaxValue ? (long)number : long.MinValue,
            var other => Misfit<long>(key, other),
        };

    /// <summary>The lower half of the number.</summary>
    public static int GetInt(this IReadOnlyDictionary<string, object?> dict, string key) => unchecked((int)dict.GetLong(key));

    public static Dictionary<string, object?>? GetDict(this IReadOnlyDictionary<string, object?> dict, string key) => dict.GetValueOrDefault(key).AsDict();

    public static List<object?>? GetList(this IReadOnlyDictionary<string, object?> dict, string key) => dict.GetValueOrDefault(key).AsList();

    public static Dictionary<string, object?>? AsDict(this object? obj) => obj as Dictionary<string, object?>;

    public static List<object?>? AsList(this object? obj) => obj as List<object?>;

    private static T? Misfit<T>(string key, object value)
    {
        Log.TraceException(new InvalidCastException($"JSON value '{key}' is '{value}' ({value.GetType().Name}), not {typeof(T).Name}."), true);
        return default;
    }
}

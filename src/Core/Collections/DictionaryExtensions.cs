/*
 * Shortens common dictionary look-ups. The readers all end in GetOrElse and leave the dictionary
 * as it is, while GetOrCreate and Increment write to it when the key is missing.
 */
using System.Runtime.InteropServices;

namespace QN.Utils;

public static class DictionaryExtensions
{
    /// <summary>
    /// The default replaces only a missing key: a key stored with null gives null, also through
    /// GetOrEmpty.
    /// </summary>
    public static TValue GetOrElse<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dictionary, TKey key, TValue defaultValue) =>
        dictionary.TryGetValue(key, out TValue? value) ? value : defaultValue;

    public static TValue? GetOrDefault<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.GetOrElse(key, default!);

    public static string GetOrEmpty<TKey>(this IReadOnlyDictionary<TKey, string> dictionary, TKey key) => dictionary.GetOrElse(key, "");

    public static TValue GetOrCreate<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, Func<TValue> factory)
    {
        ArgumentNullException.ThrowIfNull(factory);
        // The factory runs only for a missing key, and nothing is added if it throws. It must not
        // add the same key itself, or Add meets a duplicate.
        if (!dictionary.TryGetValue(key, out TValue? value)) dictionary.Add(key, value = factory());
        return value;
    }

    /// <summary>Adds to a count that starts at 0.</summary>
    public static void Increment<TKey>(this Dictionary<TKey, int> dictionary, TKey key, int count) where TKey : notnull =>
        CollectionsMarshal.GetValueRefOrAddDefault(dictionary, key, out _) += count;
}

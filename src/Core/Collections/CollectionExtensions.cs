using System.Diagnostics.CodeAnalysis;

namespace QN.Utils;

public static class CollectionExtensions
{
    public static T GetAtOrElse<T>(this IReadOnlyList<T>? list, int index, T defaultValue) =>
        list != null && index >= 0 && index < list.Count ? list[index] : defaultValue;

    public static T? GetAtOrDefault<T>(this IReadOnlyList<T>? list, int index) => list.GetAtOrElse(index, default!);

    public static T? FirstOrDef<T>(this IReadOnlyList<T>? list) => list.GetAtOrDefault(0);

    public static T? FirstOrDef<T>(this HashSet<T>? set) => set == null ? default : set.FirstOrDefault();

    /// <summary>The element at the index, or at the nearer of the two bounds.</summary>
    public static T FindByClampIndex<T>(this IReadOnlyList<T> list, int index, int min, int max) => list[Math.Max(min, Math.Min(index, max))];

    public static T FindByClampIndex<T>(this IReadOnlyList<T> list, int index) => list.FindByClampIndex(index, 0, list.Count - 1);

    /// <summary>Puts the element in the place of the first one that matches, or at the end.</summary>
    public static void AddOrReplace<T>(this List<T> list, Predicate<T> match, T element)
    {
        int index = list.FindIndex(match);
        if (index < 0) list.Add(element);
        else list[index] = element;
    }

    /// <summary>Fails on a key that is already there.</summary>
    public static void AddRange<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, IReadOnlyDictionary<TKey, TValue> other) where TKey : notnull
    {
        foreach ((TKey key, TValue value) in other) dictionary.Add(key, value);
    }

    public static void AddRange(this HashSet<string> set, IEnumerable<string> texts) => set.UnionWith(texts);

    public static bool AddIfNotEmpty(this HashSet<string> set, [NotNullWhen(true)] string? text) => !string.IsNullOrEmpty(text) && set.Add(text);

    public static bool HasDuplicates(this IReadOnlyCollection<string> texts) => texts.Distinct().Count() < texts.Count;
}

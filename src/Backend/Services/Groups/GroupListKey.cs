/*
 * Serves as a key for a group search, compared by content: name, country code, page and both sets
 * of criteria. The criteria are kept by reference, not copied, so they must not change while the
 * key is in use, or its equality changes with them.
 */
namespace QN.BrainCloudSupport.Group;

/// <summary>A search for groups. Two that ask for the same are equal, whoever wrote them.</summary>
public readonly struct GroupListKey(
    string? name, string? countryCode, int pageNumber, int pageSize, IReadOnlyDictionary<string, object?>? additionalSearchCriteria,
    IReadOnlyDictionary<string, object?>? sortCriteria) : IEquatable<GroupListKey>
{
    private readonly (string?, string?, int, int) _page = (name, countryCode, pageNumber, pageSize);
    private readonly IReadOnlyDictionary<string, object?>? _additionalSearchCriteria = additionalSearchCriteria;
    private readonly IReadOnlyDictionary<string, object?>? _sortCriteria = sortCriteria;

    public bool Equals(GroupListKey other) =>
        _page == other._page && AreEqual(_additionalSearchCriteria, other._additionalSearchCriteria) && AreEqual(_sortCriteria, other._sortCriteria);

    public override bool Equals(object? obj) => obj is GroupListKey other && Equals(other);

    /// <summary>
    /// The criteria are left out, which keeps the rule that equal keys have equal hashes. Keys that
    /// differ only in criteria share a hash and are told apart by Equals.
    /// </summary>
    public override int GetHashCode() => _page.GetHashCode();

    public static bool operator ==(GroupListKey left, GroupListKey right) => left.Equals(right);

    public static bool operator !=(GroupListKey left, GroupListKey right) => !left.Equals(right);

    private static bool AreEqual(IReadOnlyDictionary<string, object?>? one, IReadOnlyDictionary<string, object?>? other)
    {
        // True here only when both are null; null and an empty map are different.
        if (one == null || other == null) return one == other;
        // With equal counts it is enough to look up the entries of one side in the other. The
        // order of entries does not matter.
        return one.Count == other.Count && other.All(entry => one.TryGetValue(entry.Key, out object? value) && IsSame(value, entry.Value));
    }

    /// <summary>
    /// Nested maps are compared by content, all else by Equals: an int 5 and a long 5 differ, and
    /// two separate lists differ even with the same items.
    /// </summary>
    private static bool IsSame(object? one, object? other) => one is IReadOnlyDictionary<string, object?> map
        ? other is IReadOnlyDictionary<string, object?> otherMap && AreEqual(map, otherMap)
        : Equals(one, other);
}

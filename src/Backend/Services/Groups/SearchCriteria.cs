/*
 * Builds nested dictionaries that become search conditions once they are turned into JSON.
 */
namespace QN.BrainCloudSupport.Dto;

/// <summary>The backend's language for searches, as far as one needs it.</summary>
public static class SearchCriteria
{
    /// <summary>
    /// In("groupType", ["Clan"]) gives { "groupType": { "$in": ["Clan"] } }.
    /// </summary>
    public static Dictionary<string, object?> In(string field, IEnumerable<string> values) =>
        new() { [field] = new Dictionary<string, string[]> { ["$in"] = [.. values] } };

    public static Dictionary<string, object?> Or(params IEnumerable<object?> values) => new() { ["$or"] = values.ToArray() };

    public static Dictionary<string, object?> And(params IEnumerable<object?> values) => new() { ["$and"] = values.ToArray() };

    /// <summary>
    /// Gives just the inner condition, { "$gte": 5 } for 5; the caller sets it under the name of a
    /// field.
    /// </summary>
    public static Dictionary<string, int> GreaterOrEquals(int value) => new() { ["$gte"] = value };

    public static Dictionary<string, int> LessOrEquals(int value) => new() { ["$lte"] = value };
}

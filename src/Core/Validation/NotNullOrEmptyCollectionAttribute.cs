/*
 * Copies the items into an array, with none for null or a value that is no sequence, and checks
 * their number before it looks for null items.
 */
using System.Collections;

namespace QN.Utils.Validation;

public sealed class NotNullOrEmptyCollectionAttribute(bool allowNullNodes = false, bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate)
{
    public bool AllowNullNodes { get; } = allowNullNodes;

    public uint MinCollectionSize { get; set; } = 1;

    public override string? FindFault(object? value)
    {
        object?[] items = [.. value as IEnumerable ?? Array.Empty<object>()];
        if (items.Length < MinCollectionSize) return $"must have a length of at least {MinCollectionSize}, not {items.Length}";
        // Places count from 1: a null at index 2 is reported as place 3.
        int empty = AllowNullNodes ? -1 : Array.IndexOf(items, null);
        return empty < 0 ? null : $"has nothing at place {empty + 1}";
    }
}

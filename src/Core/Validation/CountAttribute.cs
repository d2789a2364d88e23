/*
 * Counts the items of a collection and returns the first broken bound as text, or null when none
 * is broken. Null counts as an empty list.
 */
using System.Collections;

namespace QN.Utils.Validation;

/// <summary>How many items a list has; a bound of -1 does not count.</summary>
public sealed class CountAttribute : BaseGameComponentAttribute
{
    public CountAttribute(int minCount, int maxCount, bool checkTemplate) : base(checkTemplate)
    {
        MinCount = minCount;
        MaxCount = maxCount;
    }

    public CountAttribute(int exactCount, bool checkTemplate) : base(checkTemplate) => ExactCount = exactCount;

    public int MinCount { get; } = -1;
    public int MaxCount { get; } = -1;
    public int ExactCount { get; } = -1;

    public override string? FindFault(object? value)
    {
        // A value that is no ICollection also counts 0, so with a MinCount of 2 it fails as "at
        // least 2, not 0".
        int count = (value as ICollection)?.Count ?? 0;
        if (ExactCount >= 0 && count != ExactCount) return $"must have a length of {ExactCount}, not {count}";
        // Needs no test for -1, as a count is never below it.
        if (count < MinCount) return $"must have a length of at least {MinCount}, not {count}";
        return MaxCount >= 0 && count > MaxCount ? $"must have a length of at most {MaxCount}, not {count}" : null;
    }
}

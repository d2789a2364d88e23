/*
 * Declares the demands that can be put on a component's fields. The attributes only carry data and
 * check nothing themselves; whoever reads them does that. Each hands checkTemplate to the base
 * class, and where it has no default the user must state it.
 */
namespace QN.Utils.Validation;

public sealed class NotNullAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate);

public sealed class NotNullOrEmptyStringAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate);

public sealed class NotNullOrEmptyCollectionAttribute(bool allowNullNodes = false, bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate)
{
    public bool AllowNullNodes { get; } = allowNullNodes;

    /// <summary>
    /// Has a setter, so it is given as a named argument: MinCollectionSize = 3.
    /// </summary>
    public uint MinCollectionSize { get; set; } = 1;
}

/// <summary>How many elements a list has; a bound of -1 does not count.</summary>
public sealed class CountAttribute : BaseGameComponentAttribute
{
    /// <summary>
    /// Leaves ExactCount at -1. The arguments (2, -1, true) ask for at least two elements with no
    /// upper bound.
    /// </summary>
    public CountAttribute(int minCount, int maxCount, bool checkTemplate) : base(checkTemplate)
    {
        MinCount = minCount;
        MaxCount = maxCount;
    }

    /// <summary>
    /// Leaves both bounds at -1, so only the exact number counts.
    /// </summary>
    public CountAttribute(int exactCount, bool checkTemplate) : base(checkTemplate) => ExactCount = exactCount;

    public int MinCount { get; } = -1;
    public int MaxCount { get; } = -1;
    public int ExactCount { get; } = -1;
}

public sealed class IsTrueAttribute(bool checkTemplate) : BaseGameComponentAttribute(checkTemplate);

/// <param name="enumIntValue">The number of the member that must not be chosen.</param>
public sealed class EnumNotEqualsAttribute(int enumIntValue, bool checkTemplate) : BaseGameComponentAttribute(checkTemplate)
{
    /// <summary>
    /// Kept as an int, so that one attribute serves any enumeration; the user casts the member.
    /// </summary>
    public int EnumIntValue { get; } = enumIntValue;
}

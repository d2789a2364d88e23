using System.Globalization;

namespace QN.Utils.Validation;

/// <param name="enumIntValue">The number of the member that must not be chosen.</param>
public sealed class EnumNotEqualsAttribute(int enumIntValue, bool checkTemplate) : BaseGameComponentAttribute(checkTemplate)
{
    public int EnumIntValue { get; } = enumIntValue;

    public override string? FindFault(object? value) =>
        value is Enum && Convert.ToInt64(value, CultureInfo.InvariantCulture) == EnumIntValue ? $"must not be {value}" : null;
}

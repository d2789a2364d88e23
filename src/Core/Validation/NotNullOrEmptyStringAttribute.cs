/*
 * Null, an empty string and a value that is no string are faults; blanks alone pass.
 */
namespace QN.Utils.Validation;

public sealed class NotNullOrEmptyStringAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate)
{
    public override string? FindFault(object? value) => string.IsNullOrEmpty(value as string) ? "must not be empty" : null;
}

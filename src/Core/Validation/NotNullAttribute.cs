/*
 * Faults null alone; an empty string or an empty list passes.
 */
namespace QN.Utils.Validation;

public sealed class NotNullAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate)
{
    public override string? FindFault(object? value) => value == null ? "must be set" : null;
}

/*
 * Accepts only true; null, false and values of other types are faults.
 */
namespace QN.Utils.Validation;

public sealed class IsTrueAttribute(bool checkTemplate) : BaseGameComponentAttribute(checkTemplate)
{
    public override string? FindFault(object? value) => value is true ? null : "must be true";
}

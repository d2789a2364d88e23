namespace QN.Utils.Validation;

/// <summary>
/// Says what a field of a component or record must hold. The content builder refuses texts that break it; the running game never looks.
/// A field whose type does not allow null needs none of these to be set.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public abstract class ValidationAttribute : Attribute
{
    /// <summary>What is wrong with the field, as in "must not be empty"; none when its value is right.</summary>
    public abstract string? FindFault(object? value);
}

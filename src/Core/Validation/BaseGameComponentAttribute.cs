namespace QN.Utils.Validation;

/// <inheritdoc/>
/// <param name="checkTemplate">False for a field that templates may leave open: only a component that stands in a scene itself is held to it.</param>
public abstract class BaseGameComponentAttribute(bool checkTemplate) : ValidationAttribute
{
    public bool CheckTemplate { get; } = checkTemplate;
}

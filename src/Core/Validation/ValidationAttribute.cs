namespace QN.Utils.Validation;

/// <summary>Says what a field of a component must hold in every scene and template. For checks of the content: the running game never looks.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class ValidationAttribute : Attribute;

/// <param name="checkTemplate">Templates are checked too, not only the objects in scenes.</param>
public abstract class BaseGameComponentAttribute(bool checkTemplate) : ValidationAttribute
{
    public bool CheckTemplate { get; } = checkTemplate;
}

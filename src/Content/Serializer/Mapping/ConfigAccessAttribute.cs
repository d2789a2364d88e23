namespace QN.Core.ConfigSerializer;

/// <summary>Who sees the property in an editor: a rule of <see cref="AccessRules"/>.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ConfigAccessAttribute(string rule) : Attribute
{
    public string Rule { get; } = rule;
}

namespace QN.Core.ConfigSerializer;

/// <summary>What kind of text this is, if it is no name. Editors offer the right ones, and the content builder refuses others.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public sealed class CustomValueAttribute(string type, CustomValueMode mode = CustomValueMode.Default) : Attribute
{
    public string Type { get; } = type;

    public CustomValueMode Mode { get; } = mode;
}

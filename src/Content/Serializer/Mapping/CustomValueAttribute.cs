namespace QN.Core.ConfigSerializer;

/// <summary>Tells an editor what kind of text this is, so that it can offer the right ones.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public sealed class CustomValueAttribute(string type, CustomValueMode mode = CustomValueMode.Default) : Attribute
{
    public string Type { get; } = type;

    public CustomValueMode Mode { get; } = mode;
}

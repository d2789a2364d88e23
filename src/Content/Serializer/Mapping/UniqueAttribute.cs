namespace QN.Core.ConfigSerializer;

/// <summary>No two of these elements have the same value there. Both are XPaths, the elements' from the record on.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class UniqueAttribute(string elements, string value) : Attribute
{
    public string Elements { get; } = elements;

    public string Value { get; } = value;
}

namespace QN.Core.ConfigSerializer;

/// <summary>Names the element of a record that is the top of a document, and the newest format version that the class reads.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class VersionedConfigItemAttribute(string configName) : Attribute
{
    public string ConfigName { get; } = configName;

    public int CurrentVersion { get; init; }
}

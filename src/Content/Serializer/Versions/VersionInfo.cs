namespace QN.Core.ConfigSerializer;

/// <summary>The format version of each record type in one version of the program.</summary>
[VersionedConfigItem("version_info")]
public sealed class VersionInfo : IParseableConfig
{
    private readonly Dictionary<Type, int> _versions = [];

    [ConfigValue("version_code")] public string VersionCode { get; set; } = "";

    /// <summary>By the full name of the type.</summary>
    [ConfigValue("element", ParentName = "element_versions")] public Dictionary<string, int> RawElementVersions { get; set; } = [];

    public int? GetVersion(Type recordType) => _versions.TryGetValue(recordType, out int version) ? version : null;

    /// <summary>Names that no type of this program has are left out.</summary>
    internal void OnAfterParsing()
    {
        _versions.Clear();
        foreach ((string name, int version) in RawElementVersions)
        {
            if (RuntimeContext.GetType(name) is { } type) _versions[type] = version;
        }
    }
}

namespace QN.Core.ConfigSerializer;

/// <summary>The format versions of several versions of the program, so that files can be written for older ones.</summary>
[VersionedConfigItem("root")]
public sealed class SerializationContext : IParseableConfig
{
    [ConfigValue("versions")] public Dictionary<string, VersionInfo> Versions { get; set; } = [];

    /// <summary>The versions that this program writes.</summary>
    public static VersionInfo CreateVersionInfo(string versionCode, ReflectionCache cache)
    {
        var info = new VersionInfo { VersionCode = versionCode };
        foreach (Type type in TypeProvider.LookupTypes(type => type is { IsClass: true, IsAbstract: false, IsGenericTypeDefinition: false }
            && type.IsAssignableTo(typeof(IParseableConfig))))
        {
            info.RawElementVersions[type.FullName!] = cache.GetImplementationInfo(type).Version;
        }
        info.OnAfterParsing();
        return info;
    }

    public void AppendVersion(string versionCode, ReflectionCache cache) => Versions[versionCode] = CreateVersionInfo(versionCode, cache);
}

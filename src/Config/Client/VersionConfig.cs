namespace Tillory.Core.Config;

/// <summary>The newest version, and whether this client is too old.</summary>
public sealed class VersionConfig : BaseFarmConfig
{
    [ConfigValue("version")] public FarmVersionInfo VersionInfo { get; private set; } = new();
}

public sealed class FarmVersionInfo : IParseableConfig
{
    [ConfigValue("config_version"), CustomValue("Version")] public string ConfigVersion { get; private set; } = "";
    [ConfigValue("is_deprecated")] public bool IsDeprecated { get; private set; }
}

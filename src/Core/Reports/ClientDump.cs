/*
 * Plain data holders for a client report: facts on the build, facts on the device and two
 * dictionaries of texts. The inner objects and dictionaries start empty, not null, so they can be
 * filled at once, while the single texts stay null until set.
 */
namespace QN.Utils;

/// <summary>What a report on the state of a client holds.</summary>
public sealed class ClientDump
{
    public CommonDumpInfo Common { get; set; } = new();
    public DeviceInfo DeviceInfo { get; set; } = new();
    public Dictionary<string, string> Docs { get; set; } = [];
    public Dictionary<string, string> Keys { get; set; } = [];
}

public sealed class CommonDumpInfo
{
    public string? Version { get; set; }
    public string? Platform { get; set; }
    public string? BuildType { get; set; }
}

public sealed class DeviceInfo
{
    public string? OsVersion { get; set; }
    public string? DeviceModel { get; set; }
    public string? AvailableMemory { get; set; }
}

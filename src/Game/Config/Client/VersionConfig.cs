namespace Tillory.Core.Config;

/// <summary>The newest version, and whether this client is too old.</summary>
public sealed class VersionConfig : BaseFarmConfig;

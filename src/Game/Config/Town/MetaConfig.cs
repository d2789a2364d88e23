namespace Tillory.Core.Config;

/// <summary>What can be built in the town, and what for.</summary>
public sealed class MetaConfig : BaseFarmConfig;

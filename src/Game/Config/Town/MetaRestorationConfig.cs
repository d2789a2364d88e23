namespace Tillory.Core.Config;

/// <summary>What can be restored in the town, step by step.</summary>
public sealed class MetaRestorationConfig : BaseFarmConfig;

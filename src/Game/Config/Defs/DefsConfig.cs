namespace Tillory.Core.Config;

/// <summary>The game's tuning values.</summary>
public sealed class DefsConfig : BaseFarmConfig;

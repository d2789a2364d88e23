namespace Tillory.Core.Config;

/// <summary>The levels of a farm.</summary>
public sealed class FarmLevelsConfig : BaseFarmConfig;

namespace Tillory.Core.Config;

/// <summary>The levels of that event on one farm.</summary>
public sealed class EndlessFarmConfig : BaseFarmConfig;

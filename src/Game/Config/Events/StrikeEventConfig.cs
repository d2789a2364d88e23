namespace Tillory.Core.Config;

/// <summary>The events of levels to be won in a row.</summary>
public sealed class StrikeEventConfig : BaseFarmConfig;

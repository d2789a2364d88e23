namespace Tillory.Core.Config;

/// <summary>The event after the last level.</summary>
public sealed class EndlessConfig : BaseFarmConfig;

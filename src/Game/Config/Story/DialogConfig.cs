namespace Tillory.Core.Config;

/// <summary>What the characters say.</summary>
public sealed class DialogConfig : BaseFarmConfig;

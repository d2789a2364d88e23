namespace Tillory.Core.Config;

/// <summary>Which players get which tests.</summary>
public sealed class ABTestConfigSelectorConfig : BaseFarmConfig;

namespace Tillory.Core.Config;

/// <summary>Which features are on.</summary>
public sealed class FeaturesConfig : BaseFarmConfig;

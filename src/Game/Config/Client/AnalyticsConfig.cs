namespace Tillory.Core.Config;

/// <summary>The countries that analytics are for.</summary>
public sealed class AnalyticsConfig : BaseFarmConfig;

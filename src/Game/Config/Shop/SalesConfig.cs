namespace Tillory.Core.Config;

/// <summary>Offers for a limited time.</summary>
public sealed class SalesConfig : BaseFarmConfig;

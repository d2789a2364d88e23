namespace Tillory.Core.Config;

/// <summary>What the shop offers.</summary>
public sealed class ShopConfig : BaseFarmConfig;

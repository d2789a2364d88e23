namespace Tillory.Core.Config;

/// <summary>The kitchen of a farm: its foods, machines and upgrades.</summary>
public sealed class FarmConfig : BaseFarmConfig;

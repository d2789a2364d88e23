namespace Tillory.Core.Config;

/// <summary>The kitchen of a farm: its foods, machines and upgrades. The farm's name is the config's variant.</summary>
public sealed class FarmConfig : BaseFarmConfig
{
    [ConfigValue("farm")] public FarmInfo Info { get; private set; } = new();
}

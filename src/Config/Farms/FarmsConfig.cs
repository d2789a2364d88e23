namespace Tillory.Core.Config;

/// <summary>The farms, in the order in which the player reaches them.</summary>
[Unique("farms/farm", "@name")]
public sealed class FarmsConfig : BaseFarmConfig
{
    [ConfigValue("farm", ParentName = "farms")] public List<MetaFarmInfo> Farms { get; private set; } = [];
}

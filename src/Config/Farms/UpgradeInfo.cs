namespace Tillory.Core.Config;

/// <summary>A machine, or the quality of a food, that gets better level by level.</summary>
public sealed class UpgradeInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The level of this farm in which the machine joins the kitchen.</summary>
    [ConfigValue("unlock_level"), Optional] public int UnlockLevel { get; private set; }

    /// <summary>What its foods earn when there are no <see cref="Levels"/>.</summary>
    [ConfigValue("food_price"), Optional, AtLeast(1)] public int DefaultFoodPrice { get; private set; }

    /// <summary>With the shield booster the machine works by itself, at any level.</summary>
    [ConfigValue("tractor")] public bool IsAffectedByBoosterTractor { get; private set; }

    /// <summary>The first one comes with the machine.</summary>
    [ConfigValue("level", ParentName = "levels"), Optional] public List<UpgradeLevelInfo> Levels { get; private set; } = [];
}

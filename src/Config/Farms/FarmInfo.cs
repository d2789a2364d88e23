namespace Tillory.Core.Config;

[Unique("upgrades/upgrade", "@name")]
[Unique("foods/food", "@name")]
[Unique("aliases/alias", "@name")]
public sealed class FarmInfo : IParseableConfig
{
    /// <summary>As in <see cref="FarmsConfig"/>, once the farm is loaded.</summary>
    [ConfigValue("index"), ConfigAccess(AccessRules.Transient)] public int Index { get; set; }

    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("common")] public CommonFarmInfo CommonInfo { get; private set; } = new();

    /// <summary>For winning the farm's last level.</summary>
    [ConfigValue("finish_reward")] public RewardInfo FinishReward { get; private set; } = new();

    [ConfigValue("upgrade", ParentName = "upgrades")] public List<UpgradeInfo> Upgrades { get; private set; } = [];

    /// <summary>Everything that grows, is cooked or is put on a dish.</summary>
    [ConfigValue("food", ParentName = "foods")] public List<FoodInfo> Foods { get; private set; } = [];

    [ConfigValue("alias", ParentName = "aliases"), AtLeast(0)] public List<AliasInfo> Aliases { get; private set; } = [];
}

/// <summary>What all levels of a farm share.</summary>
public sealed class CommonFarmInfo : IParseableConfig
{
    /// <summary>Until the first customer comes. Zero for the level's own interval.</summary>
    [ConfigValue("first_spawn", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta FirstSpawn { get; private set; }

    /// <summary>Nobody new comes while so little of the level's time is left.</summary>
    [ConfigValue("spawn_block_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta SpawnBlockTime { get; private set; }

    /// <summary>In how many levels of a hundred the cat comes by.</summary>
    [ConfigValue("cat_appear_chance"), Optional] public int FarmCatAppearChance { get; private set; }

    [ConfigValue("cat_wait_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta FarmCatWaitTime { get; private set; }

    [ConfigValue("visitor", ParentName = "visitors")] public List<string> VisitorIds { get; private set; } = [];
}

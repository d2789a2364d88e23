namespace Tillory.Core.Config;

/// <summary>A food of a farm. What it earns is the sum of what its base food, its upgrade and the additional upgrades give.</summary>
public sealed class FoodInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The food that this one is a finer form of. Empty for most.</summary>
    [ConfigValue("base_food"), Optional] public string BaseFoodName { get; private set; } = "";

    /// <summary>Names of upgrades, with commas between them.</summary>
    [ConfigValue("add_price_upgrades"), Optional, CustomValue("Text")] public string AdditionalPriceUpgrades { get; private set; } = "";

    /// <summary>A customer can get it as it is.</summary>
    [ConfigValue("can_serve")] public bool CanServe { get; private set; } = true;

    /// <summary>The food that goes into the machine. Empty for what nothing is needed for.</summary>
    [ConfigValue("cooking_item"), Optional] public string CookingItem { get; private set; } = "";

    /// <summary>Empty when the upgrade has the food's name.</summary>
    [ConfigValue("upgrade"), Optional] public string Upgrade { get; private set; } = "";
}

namespace Tillory.Core.Config;

/// <summary>What saves a level that is about to be lost.</summary>
public sealed class LoseBoostersInfo : IParseableConfig
{
    /// <summary>When the customers run out.</summary>
    [ConfigValue("add_customers")] public AddCustomersBoosterInfo AddCustomersBoosterInfo { get; private set; } = new();

    /// <summary>When the time runs out.</summary>
    [ConfigValue("add_time")] public AddTimeBoosterInfo AddTimeBoosterInfo { get; private set; } = new();

    /// <summary>When a limit of the level is broken.</summary>
    [ConfigValue("second_chance")] public SecondChanceBoosterInfo SecondChanceBoosterInfo { get; private set; } = new();
}

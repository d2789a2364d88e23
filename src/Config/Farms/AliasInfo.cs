namespace Tillory.Core.Config;

/// <summary>The name of a dish that is made of a food with others put on it.</summary>
public sealed class AliasInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("base_food")] public string BaseFood { get; private set; } = "";
    [ConfigValue("food")] public List<string> Additives { get; private set; } = [];
}

namespace Tillory.Core.Config;

/// <summary>A farm's place in the game.</summary>
public sealed class MetaFarmInfo : IParseableConfig
{
    [SequenceIndex, ConfigValue("index"), ConfigAccess(AccessRules.Transient)] public int Index { get; private set; }

    /// <summary>Also the variant of the farm's own configs.</summary>
    [ConfigValue("name")] public string Name { get; private set; } = "";
}

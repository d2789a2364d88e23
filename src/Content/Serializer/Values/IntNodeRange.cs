/*
 * Holds two whole numbers, mapped to the names min and max.
 */
namespace QN.Configs.Types;

public sealed class IntNodeRange : IParseableConfig
{
    [ConfigValue("min")] public int Min { get; set; }
    [ConfigValue("max")] public int Max { get; set; }
}

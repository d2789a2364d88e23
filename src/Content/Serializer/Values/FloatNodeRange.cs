/*
 * Holds two fractions, mapped to the names min and max.
 */
namespace QN.Configs.Types;

public sealed class FloatNodeRange : IParseableConfig
{
    [ConfigValue("min")] public float Min { get; set; }
    [ConfigValue("max")] public float Max { get; set; }
}

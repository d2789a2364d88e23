/*
 * Holds a price as coins plus a list of materials, and can copy or multiply it. Multiplying builds
 * a new price and leaves the old one as it was: 50 coins and 2 of a material times 3 give 150 and
 * 6, while a factor of 0 gives no coins and an empty list.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Config;

/// <summary>Coins and building materials.</summary>
[Unique("collectible", "@type")]
public sealed class MetaObjectPriceInfo : IParseableConfig
{
    [ConfigValue("soft"), Optional] public int Soft { get; set; }
    [ConfigValue("collectible"), Optional] public List<MetaObjectCollectiblePriceInfo> CollectiblePriceInfos { get; private set; } = [];

    /// <summary>
    /// Copies the list and each part in it, because the amounts have public setters: changing a
    /// part of the copy must not change the configured price.
    /// </summary>
    public MetaObjectPriceInfo Clone() => new() { Soft = Soft, CollectiblePriceInfos = CollectiblePriceInfos.ConvertAll(static part => part.Clone()) };

    public override string ToString() => $"(soft: '{Soft}', collectibles: '{string.Join(",", CollectiblePriceInfos)}')";

    /// <summary>Leaves out the materials of which there are none.</summary>
    [return: NotNullIfNotNull(nameof(price))]
    public static MetaObjectPriceInfo? operator *(MetaObjectPriceInfo? price, int factor) => price == null ? null : new MetaObjectPriceInfo
    {
        Soft = price.Soft * factor,
        CollectiblePriceInfos = [.. price.CollectiblePriceInfos.Where(part => part.Amount * factor != 0)
            .Select(part => new MetaObjectCollectiblePriceInfo { Type = part.Type, Amount = part.Amount * factor })],
    };
}

public sealed class MetaObjectCollectiblePriceInfo : IParseableConfig
{
    [ConfigValue("type")] public CollectibleType Type { get; set; }
    [ConfigValue("amount"), AtLeast(1)] public int Amount { get; set; }

    public MetaObjectCollectiblePriceInfo Clone() => new() { Type = Type, Amount = Amount };

    public override string ToString() => $"{{{Type},{Amount}}}";
}

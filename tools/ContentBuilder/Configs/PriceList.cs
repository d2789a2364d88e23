using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>What things are worth in coins, by what the game's shops take for them.</summary>
internal sealed class PriceList(IReadOnlyDictionary<string, ConfigFile> configs)
{
    /// <summary>An hour of unlimited lives counts as all lives once. Nobody cooks for longer than this in a day, and most offers end with it.</summary>
    private const double MostHours = 3;

    private readonly XElement? _defs = configs.GetValueOrDefault(nameof(DefsConfig))?.Root;
    private readonly XElement? _town = configs.GetValueOrDefault(nameof(MetaConfig))?.Root;

    /// <param name="things">A reward, or a price in coins and materials.</param>
    public double WorthOf(XElement things) => NumberOf(things, "soft")
        + things.Descendants("booster").Sum(part => NumberOf(part, "amount") * PriceOfBooster(ValueOf(part, "type")))
        + things.Descendants("collectible").Sum(part => NumberOf(part, "amount") * PriceOfMaterial(ValueOf(part, "type")))
        + things.Descendants("meta_object").Sum(part => NumberOf(part, "amount") * PriceOfTownThing(ValueOf(part, "type")))
        + Math.Min(MostHours, TimeOf(things, "unlimited_lives").TotalHours) * NumberOf(_defs?.Element("lives"), "restore_lives_price");

    private double PriceOfBooster(string type) => Find(_defs?.Element("boosters"), type) is { } pack
        ? (double)NumberOf(pack, "soft") / Math.Max(1, NumberOf(pack, "buy_amount")) : 0;

    private int PriceOfMaterial(string type) => NumberOf(Find(_town?.Element("collectibles"), type), "price");

    private double PriceOfTownThing(string type) =>
        _town?.Descendants("price").FirstOrDefault(price => ValueOf(price.Parent, "type") == type) is { } price ? WorthOf(price) : 0;

    private static XElement? Find(XElement? list, string type) => list?.Elements().FirstOrDefault(item => ValueOf(item, "type") == type);
}

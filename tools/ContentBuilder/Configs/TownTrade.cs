using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>From which level on the town can make and sell its goods. Levels of an earlier farm come first.</summary>
internal sealed class TownTrade
{
    public static readonly (int Farm, int Level) Never = (int.MaxValue, 0);

    private readonly string[] _farms;
    private readonly ConfigFile _town;
    private readonly XElement[] _ruins;
    private readonly ILookup<string, XElement> _makers, _sellers;

    public TownTrade(IReadOnlyDictionary<string, ConfigFile> configs, ConfigFile town)
    {
        _town = town;
        _farms = [.. Find(nameof(FarmsConfig), "farm").Select(static farm => ValueOf(farm, "name"))];
        _ruins = [.. Find(nameof(MetaRestorationConfig), "object")];
        _makers = town.Root.Descendants("factory").ToLookup(static factory => ValueOf(factory.Element("production"), "produce"));
        _sellers = town.Root.Descendants("market")
            .SelectMany(static market => market.Elements("resource"), static (market, good) => (Market: market, Good: ValueOf(good, "name")))
            .ToLookup(static sale => sale.Good, static sale => sale.Market);

        IEnumerable<XElement> Find(string config, string element) =>
            configs.TryGetValue(config, out ConfigFile? found) ? found.Root.Descendants(element) : [];
    }

    /// <summary>The first level when there is no such farm: <see cref="ReferenceChecker"/> tells of that.</summary>
    public (int Farm, int Level) Parse(string level) =>
        level.Split(',') is [var farm, var index] && int.TryParse(index, out int number) && _farms.Contains(farm) ? (Array.IndexOf(_farms, farm), number) : (0, 0);

    public string Write((int Farm, int Level) level) => $"{_farms[level.Farm]},{level.Level}";

    /// <summary>When each old building of a kind can be repaired.</summary>
    public IEnumerable<(int Farm, int Level)> FindRepairs(string type) => _ruins.Where(ruin => ValueOf(ruin, "subtype") == type)
        .Select(static ruin => ValueOf(ruin.Descendants("step").First(), "unlock_level")).Select(Parse);

    /// <summary>When it can be made, and somebody can sell it.</summary>
    public (int Farm, int Level) SoldFrom(string good)
    {
        IEnumerable<XElement> shops = _sellers[good].Concat(_makers[good].Where(static factory => factory.Element("cafe") != null));
        return Max(MadeFrom(good, []), shops.Select(OpenFrom).DefaultIfEmpty(Never).Min());
    }

    /// <param name="above">What is made of it. Nothing can be made of itself.</param>
    private (int, int) MadeFrom(string good, string[] above) => above.Contains(good)
        ? Never
        : _makers[good].Select(factory => factory.Descendants("ingredient")
                .Select(part => MadeFrom(ValueOf(part, "name"), [.. above, good]))
                .Aggregate(OpenFrom(factory), Max))
            .DefaultIfEmpty(Never).Min();

    /// <summary>When it can be bought, or its ruin repaired.</summary>
    private (int, int) OpenFrom(XElement building)
    {
        (int, int) sold = Max(Parse(ValueOf(building, "unlock_level")), Parse(ValueOf(_town.Root.Element("common")!, "shop_unlock_level")));
        return FindRepairs(ValueOf(building, "type")).Append(sold).Min();
    }

    private static (int, int) Max((int, int) a, (int, int) b) => a.CompareTo(b) >= 0 ? a : b;
}

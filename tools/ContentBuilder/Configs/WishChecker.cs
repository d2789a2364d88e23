using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds wishes of the town's people that come before all that it takes to make and sell them can be repaired or bought.</summary>
internal sealed class WishChecker(IReadOnlyDictionary<string, ConfigFile> configs, Problems problems)
{
    private static readonly (int Farm, int Level) Never = (int.MaxValue, 0);

    private readonly string[] _farms = configs.TryGetValue(nameof(FarmsConfig), out ConfigFile? farms)
        ? [.. farms.Root.Descendants("farm").Select(static farm => ValueOf(farm, "name"))] : [];

    public void Check(ConfigFile town, ConfigFile wishes)
    {
        ILookup<string, XElement> makers = town.Root.Descendants("factory").ToLookup(static factory => ValueOf(factory.Element("production"), "produce"));
        ILookup<string, XElement> sellers = town.Root.Descendants("market").SelectMany(static market => market.Elements("resource"), static (market, good) =>
            (Market: market, Good: ValueOf(good, "name"))).ToLookup(static sale => sale.Good, static sale => sale.Market);
        (int, int) last = (-1, 0);
        foreach ((int index, XElement list) in wishes.Root.Descendants("level").Index())
        {
            (int Farm, int Level) level = Parse(ValueOf(list, "unlock_level"));
            if (level.CompareTo(last) <= 0) problems.Add(wishes.Path, wishes.LineOf(list), "the lists must stand in the order of their levels");
            last = level;
            // The first list holds from the beginning, when nobody lives there yet.
            foreach (XElement wish in index == 0 ? [] : list.Descendants("resource"))
            {
                string good = ValueOf(wish, "name");
                IEnumerable<XElement> shops = sellers[good].Concat(makers[good].Where(static factory => factory.Element("cafe") != null));
                (int Farm, int Level) sold = Max(MadeFrom(good, []), shops.Select(shop => OpenFrom(ValueOf(shop, "type"))).DefaultIfEmpty(Never).Min());
                if (sold.CompareTo(level) <= 0) continue;
                problems.Add(wishes.Path, wishes.LineOf(wish), sold == Never
                    ? $"nobody can ever make and sell \"{good}\""
                    : $"\"{good}\" is wanted here, but can be made and sold only from {_farms[sold.Farm]},{sold.Level} on");
            }
        }

        (int, int) MadeFrom(string good, string[] above) => above.Contains(good) ? Never : makers[good]
            .Select(factory => factory.Descendants("ingredient").Select(part => MadeFrom(ValueOf(part, "name"), [.. above, good]))
                .Aggregate(OpenFrom(ValueOf(factory, "type")), Max))
            .DefaultIfEmpty(Never).Min();

        (int, int) OpenFrom(string type)
        {
            IEnumerable<(int, int)> repaired = configs.TryGetValue(nameof(MetaRestorationConfig), out ConfigFile? ruins)
                ? ruins.Root.Descendants("object").Where(ruin => ValueOf(ruin, "subtype") == type)
                    .Select(ruin => Parse(ValueOf(ruin.Descendants("step").First(), "unlock_level"))) : [];
            XElement thing = town.Root.Elements().Elements().First(thing => ValueOf(thing, "type") == type);
            return repaired.Append(Max(Parse(ValueOf(thing, "unlock_level")), Parse(ValueOf(town.Root.Element("common")!, "shop_unlock_level")))).Min();
        }
    }

    private static (int, int) Max((int, int) a, (int, int) b) => a.CompareTo(b) >= 0 ? a : b;

    /// <summary>Levels of an earlier farm come first. Nothing stands for the beginning.</summary>
    private (int, int) Parse(string level) =>
        level.Split(',') is [var farm, var index] && int.TryParse(index, out int number) ? (Array.IndexOf(_farms, farm), number) : (0, 0);
}

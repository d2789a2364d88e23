/*
 * Checks the town's config together with the configs for ruins, farm levels and quests, and
 * reports contradictions between them with the line of the element at fault. Check runs the steps
 * in order: CheckRoads fills the set of road cells that CheckPlot later reads for the ruins, so it
 * must come first. Ruins, levels and quests are checked only if their configs exist. Without
 * templates, the checks for footprints, listed entries and crates report nothing, while the rest
 * still run.
 */
using System.Xml.Linq;
using Tillory.Common.SpriteSetups;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds what would spoil a town: land that nobody can reach, wishes that nobody can fulfil, gifts without end.</summary>
/// <param name="templates">Null when there are none yet.</param>
internal sealed class TownChecker(IEnumerable<ConfigFile> configs, TownTemplates? templates, Problems problems)
{
    /// <summary>
    /// Config names must differ: ToDictionary throws on a second one.
    /// </summary>
    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);
    /// <summary>
    /// Holds only the main road while its connection is checked, then the initial road as well.
    /// </summary>
    private readonly HashSet<GridCoords> _roads = [];

    public void Check()
    {
        if (!_configs.TryGetValue(nameof(MetaConfig), out ConfigFile? town)) return;
        CheckRoads(town);
        CheckRegions(town);
        CheckThings(town);
        CheckGoods(town);
        if (_configs.TryGetValue(nameof(MetaRestorationConfig), out ConfigFile? ruins)) CheckRuins(ruins);
        if (_configs.TryGetValue(nameof(MetaFarmLevelsConfig), out ConfigFile? levels)) CheckLevels(levels, town);
        if (_configs.TryGetValue(nameof(MetaQuestsConfig), out ConfigFile? wishes)) new WishChecker(_configs, problems).Check(town, wishes);
    }

    /// <summary>
    /// "3,4" gives column 3, row 4; a missing item, or anything but two whole numbers, gives
    /// GridCoords.Empty.
    /// </summary>
    private static GridCoords CellOf(XElement? item) =>
        ValueOf(item, "value").Split(',') is [var x, var y] && int.TryParse(x, out int column) && int.TryParse(y, out int row)
            ? new(column, row) : GridCoords.Empty;

    private static IEnumerable<XElement> Things(ConfigFile town) =>
        new[] { "roads", "decors", "houses", "factories", "markets" }.SelectMany(list => town.Root.Elements(list).Elements());

    private void CheckRoads(ConfigFile town)
    {
        XElement[] cells = [.. town.Root.Elements("main_road").Elements("coords")];
        _roads.UnionWith(cells.Select(CellOf));
        HashSet<GridCoords> reached = [];
        // Starts from the first cell, or from none if there is no main road; then the loop ends at
        // once.
        var next = new Stack<GridCoords>(cells.Take(1).Select(CellOf));
        // Spreads to the neighbours of each road cell reached. Add is false for a cell seen
        // before, which ends the walk on loops in the road.
        while (next.TryPop(out GridCoords cell))
            if (_roads.Contains(cell) && reached.Add(cell)) Array.ForEach([.. Around(cell)], next.Push);
        if (cells.FirstOrDefault(cell => !reached.Contains(CellOf(cell))) is { } lost)
            Tell(town, lost, $"no way leads from the main road's first cell to {ValueOf(lost, "value")}: the main road must be one piece");
        // Added only now, so that an initial road can't close a gap in the main road and need not
        // touch it.
        _roads.UnionWith(town.Root.Elements("initial_road").Elements("coords").Select(CellOf));
    }

    private void CheckRegions(ConfigFile town)
    {
        // A region without the attribute counts as opening, since a missing value reads as empty
        // text.
        XElement[] opening = [.. town.Root.Descendants("region").Where(static region => ValueOf(region, "unlockable") != "false")];
        foreach (XElement region in opening.Where(static region => region.Elements("zone").Count() != 1))
            Tell(town, region, $"the region \"{ValueOf(region, "id")}\" opens, so it must have exactly one zone");
        // A missing unlock_buildings reads as 0 and so satisfies this too.
        if (opening.Length > 0 && !Array.Exists(opening, static region => NumberOf(region, "unlock_buildings") == 0))
            Tell(town, opening[0], "nothing can be built in a new town: let a region open with 0 buildings");
        CheckAscending(town, town.Root.Elements("building_skip").Elements("step"), "soft", "the price for a longer wait must be higher");
    }

    private void CheckThings(ConfigFile town)
    {
        HashSet<string> types = [];
        var trade = new TownTrade(_configs, town);
        foreach (XElement thing in Things(town))
        {
            string type = ValueOf(thing, "type");
            if (!types.Add(type)) Tell(town, thing, $"there is another \"{type}\": give each thing a type of its own");
            if (thing.Element("price") == null) Tell(town, thing, $"\"{type}\" has no price: write <price/> for what is free");
            if ((thing.Name == "market" || thing.Element("cafe") != null) && thing.Element("order_reward") == null)
                Tell(town, thing, $"nobody pays at \"{type}\": it needs an order_reward");
            // Leading zeros are cut to find a time of nothing: "0s" leaves "s" and "00" leaves "",
            // while "10s" stays as it is. A missing time is empty and is reported as well.
            if (thing.Name == "factory" && ValueOf(thing.Element("production"), "time").TrimStart('0') is "" or "s" or "m" or "h")
                Tell(town, thing, $"\"{type}\" must take some time for a product");
            if (thing.Name != "road") CheckTemplate(town, thing, type);
            CheckListed(town, thing, type, thing.Name == "road" ? nameof(MetaRoadTemplate) : nameof(MetaObjectTemplate));
            CheckBesideRuins(town, thing, type, trade);
        }
    }

    /// <summary>All of them are seen: as wishes, in the hands of porters, and in crates where they are sold or used.</summary>
    private void CheckGoods(ConfigFile town)
    {
        foreach (XElement material in town.Root.Elements("collectibles").Elements())
            CheckListed(town, material, ValueOf(material, "type"), nameof(MetaCollectiblesSpriteSetup.CollectibleSetup));
        // Several factories may make one product; it is checked once, at the first of them.
        foreach (XElement product in town.Root.Descendants("production").DistinctBy(static product => ValueOf(product, "produce")))
            CheckListed(town, product, ValueOf(product, "produce"), nameof(MetaResourcesSetup.MetaResourceInfo), nameof(MetaCourierProductTemplate));
        foreach (XElement part in town.Root.Descendants("ingredient").Concat(town.Root.Elements("markets").Descendants("resource")))
        {
            // The building is the nearest element above that has a type; First throws if there is
            // none.
            string good = ValueOf(part, "name"), building = ValueOf(part.Ancestors().First(static above => above.Attribute("type") != null), "type");
            // Comparing with false leaves out the case of null, when there are no templates to
            // look in.
            if (templates?.HasObject(building, good) == false)
                Tell(town, part, $"nobody could see the \"{good}\" of \"{building}\": its template needs an object of that name, with a crate for each piece");
        }
    }

    /// <summary>Repaired ones can be put into storage and taken out again, and what the shop calls new can be built.</summary>
    private void CheckBesideRuins(ConfigFile town, XElement thing, string type, TownTrade trade)
    {
        (int, int)[] repairs = [.. trade.FindRepairs(type)];
        if (repairs.Length == 0) return;
        // Levels compare by farm first, then by number: a repair at level 12 of the first farm
        // comes before an unlock at level 1 of the second, so that is reported.
        if (trade.Parse(ValueOf(thing, "unlock_level")).CompareTo(repairs.Min()) > 0)
            Tell(town, thing, $"an old \"{type}\" can be repaired before this one is unlocked: unlock it at {trade.Write(repairs.Min())}");
        // With two old buildings of this type, an initial_limit of 2 is reported and 3 passes.
        // Without a build_limit there is nothing to compare.
        if (thing.Element("build_limit") is { } limit && NumberOf(limit, "initial_limit") <= repairs.Length)
            Tell(town, thing, $"old ones take all places for \"{type}\": let the initial_limit be {repairs.Length + 1} at least");
    }

    private void CheckRuins(ConfigFile ruins)
    {
        HashSet<string> names = [];
        Dictionary<GridCoords, string> taken = [];
        foreach (XElement ruin in ruins.Root.Descendants("object"))
        {
            // A ruin with a subtype takes the footprint of that type, one without it the footprint
            // of its own name.
            string name = ValueOf(ruin, "name"), type = ValueOf(ruin, "subtype") is { Length: > 0 } kind ? kind : name;
            if (!names.Add(name)) Tell(ruins, ruin, $"there is another old building \"{name}\"");
            bool isLandmark = ValueOf(ruin, "type") is "" or nameof(MetaRestorationObjectType.RestorationObject);
            // Faulty are a landmark with a subtype and any other kind without one.
            if (isLandmark != (ruin.Attribute("subtype") == null))
                Tell(ruins, ruin, $"\"{name}\" needs both a type and a subtype, or neither: then it is a landmark");
            if (!isLandmark && ruin.Descendants("step").Count() != 1)
                Tell(ruins, ruin, $"\"{name}\" must have exactly one step: only landmarks are repaired in several");
            if (type == name) CheckTemplate(ruins, ruin, name);
            if (ruin.Attribute("subtype") == null) CheckListed(ruins, ruin, name, nameof(MetaRestorationObjectTemplate));
            // A ruin whose footprint is unknown is not placed, so it can't collide with later
            // ones.
            if (templates?.Footprints.GetValueOrDefault(type) is { } area)
                CheckPlot(ruins, ruin, name, ValueOf(ruin, "flip") == "true" ? area.Flipped : area, taken);
        }
    }

    private void CheckPlot(ConfigFile ruins, XElement ruin, string name, GridArea area, Dictionary<GridCoords, string> taken)
    {
        // The footprint's cells are relative; the ruin's coords shift them to their place in the
        // town.
        GridCoords[] plot = [.. area.GridCells.Select(cell => cell + CellOf(ruin.Element("coords")))];
        foreach (GridCoords cell in plot)
        {
            // A road cell is not entered as taken. Otherwise the first ruin keeps the cell, and
            // each later one is reported against it.
            if (_roads.Contains(cell)) Tell(ruins, ruin, $"\"{name}\" stands on the road at {cell}");
            else if (!taken.TryAdd(cell, name)) Tell(ruins, ruin, $"\"{name}\" and \"{taken[cell]}\" both stand at {cell}");
        }
        // One road cell beside any cell of the plot is enough.
        if (!plot.SelectMany(Around).Any(_roads.Contains)) Tell(ruins, ruin, $"no road touches \"{name}\": nobody could ever come there");
    }

    private void CheckLevels(ConfigFile levels, ConfigFile town)
    {
        XElement[] all = [.. levels.Root.Elements("level")];
        CheckAscending(levels, all, "buildings", "a higher town level must take more buildings");
        // Goes through all children of the root, so the endless level needs a reward too.
        foreach (XElement level in levels.Root.Elements().Where(static level => level.Element("reward") == null))
            Tell(levels, level, "this town level has no gift on the way: add a reward");
        if (levels.Root.Element("endless_level") is not { } endless || all.Length == 0) return;
        // If the last level takes 40 buildings and the interval is 5, the endless level must begin
        // with 45.
        int begin = NumberOf(all[^1], "buildings") + NumberOf(endless, "buildings_interval");
        if (NumberOf(endless, "buildings") != begin)
            Tell(levels, endless, $"the repeating level must begin with {begin} buildings, one interval after the last level");
        CheckEndlessGifts(levels, endless, town);
    }

    /// <summary>Whatever lies in storage counts as a building. Gifts that come only once may be worth more than that costs.</summary>
    private void CheckEndlessGifts(ConfigFile levels, XElement endless, ConfigFile town)
    {
        var prices = new PriceList(_configs);
        int buildings = NumberOf(endless, "buildings_interval");
        double worth = endless.Elements().Sum(prices.WorthOf);
        // Compares one round's gifts with the cheapest way to fill it. With an interval of 5 and a
        // cheapest price worth 100, the cost is 500: gifts worth 620 are reported, gifts worth 500
        // are not. A thing without can_buy counts as for sale, and if nothing is for sale the
        // check is left out.
        if (Things(town).Where(static thing => thing.Name != "road" && ValueOf(thing, "can_buy") != "false" && thing.Element("price") != null)
                .MinBy(thing => prices.WorthOf(thing.Element("price")!)) is { } cheapest
            && buildings * prices.WorthOf(cheapest.Element("price")!) is var cost && cost < worth)
        {
            Tell(levels, endless, $"{buildings} of \"{ValueOf(cheapest, "type")}\" in storage cost {cost} coins and bring gifts worth {worth:0}, "
                + $"again and again: let these be worth {cost} at most");
        }
    }

    private void CheckTemplate(ConfigFile config, XElement item, string name)
    {
        if (templates != null && !templates.Footprints.ContainsKey(name))
            problems.Unknown(config.Path, config.LineOf(item),
                $"\"{name}\" has no template with a PlaceableMetaObject in metaprefabssetup", name, templates.Footprints.Keys);
    }

    /// <summary>What is not listed can be had all the same.</summary>
    private void CheckListed(ConfigFile config, XElement item, string name, params ReadOnlySpan<string> kinds)
    {
        // Each kind that lacks an entry is reported by itself, so one thing may be told of twice.
        foreach (string kind in kinds)
            if (templates?.FindMissingEntry(kind, name) is { } entry) Tell(config, item, $"nobody could see \"{name}\": write {entry}");
    }

    private void CheckAscending(ConfigFile config, IEnumerable<XElement> items, string attribute, string text)
    {
        // Lower than anything NumberOf returns, so the first item passes.
        int last = int.MinValue;
        foreach (XElement item in items)
        {
            if (NumberOf(item, attribute) <= last) Tell(config, item, text);
            // Kept even after a report, so each item is measured against the one just before: of
            // 10, 30, 20, 25 only 20 is reported. Equal numbers are reported too.
            last = NumberOf(item, attribute);
        }
    }

    private void Tell(ConfigFile config, XElement item, string text) => problems.Add(config.Path, config.LineOf(item), text);

    private static IEnumerable<GridCoords> Around(GridCoords cell) => GridCoordsUtils.OrthogonalShifts.Select(shift => cell + shift);
}

using System.Globalization;
using System.Xml.Linq;
using Tillory.Core.Controller;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds what would spoil live events and offers: roads that do not fit the map, chests that never fill, sales that end all others.</summary>
internal sealed class EventChecker(IEnumerable<ConfigFile> configs, string assetsFolder, Problems problems)
{
    /// <summary>
    /// So many places has the map of a road, so many presents the window of the films, and so many things beside coins the window of an offer.
    /// </summary>
    private const int Places = 8, Films = 5, Things = 6;

    /// <summary>Begins the name of each bundle with a building that grows with a road.</summary>
    public const string BuildingFolder = "strike_custom_";

    /// <summary>What a reward holds beside coins and lists.</summary>
    private static readonly string[] Amounts =
        [.. ConfigMember.Of(typeof(RewardInfo)).Where(static part => part.IsAttribute).Select(static part => part.Name).Where(static name => name != "soft")];

    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);

    public void Check()
    {
        if (_configs.TryGetValue(nameof(StrikeEventConfig), out ConfigFile? roads)) CheckRoads(roads);
        if (_configs.TryGetValue(nameof(EndlessConfig), out ConfigFile? suns)) CheckChests(suns);
        if (_configs.TryGetValue(nameof(DefsConfig), out ConfigFile? defs)) CheckFilms(defs);
        if (_configs.TryGetValue(nameof(SalesConfig), out ConfigFile? sales)) CheckSales(sales);
        if (_configs.TryGetValue(nameof(ShopConfig), out ConfigFile? shop)) CheckShop(shop);
        foreach (string offers in (string[])[nameof(StarterPackConfig), nameof(ShopConfig)])
            if (_configs.TryGetValue(offers, out ConfigFile? config))
                foreach (XElement bundle in config.Root.Descendants("bundle")) CheckThings(config, bundle, townThings: 0);
        new PromiseChecker(_configs, problems).Check();
    }

    /// <summary>The shop opens with some of its goods, by their places in its lists.</summary>
    private void CheckShop(ConfigFile shop)
    {
        foreach (XAttribute first in shop.Root.Elements("common").Attributes())
            if (int.TryParse(first.Value, out int place)
                && (place < 0 || place >= shop.Root.Descendants(first.Name.LocalName.Contains("pack") ? "soft_pack" : "bundle").Count()))
                Tell(shop, first.Parent!, $"\"{first.Name}\" is no place in its list, and nobody could open the shop: the first is 0");
    }

    private static DateTime TimeOf(XElement item, string attribute) =>
        DateTime.TryParseExact(ValueOf(item, attribute), ["yyyy-MM-dd", "yyyy-MM-dd HH-mm"],
            CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime time)
            ? time : default;

    private void CheckRoads(ConfigFile roads)
    {
        DateTime next = DateTime.MaxValue;
        foreach (XElement road in roads.Root.Elements("event"))
        {
            XElement common = road.Element("common")!;
            string id = ValueOf(common, "id");
            DateTime start = TimeOf(common, "start_time"), end = TimeOf(common, "end_time");
            if (end <= start) Tell(roads, road, $"\"{id}\" must end after it has started");
            if (start >= next) Tell(roads, road, $"\"{id}\" opens later than the one above it: the newest must stand first");
            else if (end > next) Tell(roads, road, $"\"{id}\" is still open when the one above it opens: let it end before");
            next = start;
            XElement[] levels = [.. road.Elements("levels_info").Elements("level")];
            string building = ValueOf(common, "custom_view_id");
            if (building.Length > 0) CheckBuilding(roads, road, building, levels.Length);
            else if (levels.Length != Places) Tell(roads, road, $"\"{id}\" has {levels.Length} levels, but the map has places for {Places}");
            foreach (XElement level in levels) CheckLessons(roads, level, ValueOf(road.Element("levels_info"), "farm_name"));
        }
    }

    /// <summary>Each win must show.</summary>
    private void CheckBuilding(ConfigFile roads, XElement road, string building, int levels)
    {
        string folder = Path.Combine(assetsFolder, "bundles", BuildingFolder + building);
        int[] pictures = [.. BundlePart.FilesBelow(folder, ".xml")
            .SelectMany(static file => XElement.Load(file).DescendantsAndSelf("MetaStrikeEventCustomView"))
            .Select(static view => ValueOf(view, "sprites").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Length)];
        if (pictures.Length == 0)
            Tell(roads, road, $"there is no building \"{building}\": write a template with a MetaStrikeEventCustomView in assets/bundles/{BuildingFolder}{building}");
        else if (pictures[0] <= levels)
            Tell(roads, road, $"{levels} wins need {levels + 1} pictures of \"{building}\", not {pictures[0]}: one before the first, and one for each");
    }

    private void CheckLessons(ConfigFile roads, XElement level, string farm)
    {
        string[] explained = [.. level.Descendants("upgrade").Where(static upgrade => ValueOf(upgrade, "show_tutorial") == "true")
            .Select(static upgrade => ValueOf(upgrade, "name"))];
        if (explained.Length > 1) Tell(roads, level, $"a level can explain one machine, not {string.Join(" and ", explained)}");
        if (!_configs.TryGetValue(nameof(DefsConfig), out ConfigFile? defs)) return;
        string[] lessons = [.. defs.Root.Elements("tutorials").Elements().Select(static lesson => ValueOf(lesson, "name"))];
        foreach (string machine in explained.Where(machine => !lessons.Contains($"{farm}_{machine}")))
            problems.Unknown(roads.Path, roads.LineOf(level), $"there is no lesson \"{farm}_{machine}\" in DefsConfig", $"{farm}_{machine}", lessons);
    }

    private void CheckChests(ConfigFile suns)
    {
        XElement[] stages = [.. suns.Root.Elements("stages").Elements("stage")], chests = [.. suns.Root.Elements("pumpkins").Elements("pumpkin")];
        if (stages.Length == 0 || chests.Length == 0) Tell(suns, suns.Root, "suns need at least one stage and one pumpkin to fill");
        int last = 0;
        foreach (XElement stage in stages)
        {
            if (NumberOf(stage, "suns") <= last) Tell(suns, stage, "each stage must take more suns than the one before: they are counted from the empty chest");
            last = NumberOf(stage, "suns");
        }
        foreach (XElement chest in chests.Where(chest => chest.Elements("reward").Count() != stages.Length))
            Tell(suns, chest, $"a pumpkin must have a reward for each of the {stages.Length} stages");
    }

    private void CheckFilms(ConfigFile defs)
    {
        foreach (XElement set in defs.Root.Elements("advertisement").Elements("meta_ad").Elements("set"))
        {
            if (set.Elements("step").Count() != Films) Tell(defs, set, $"a set must have {Films} steps, one for each place in the films' window");
            foreach (XElement step in set.Elements("step"))
            {
                int boosters = step.Descendants("booster").Count();
                bool hasMore = step.Attributes().Any(static attribute => attribute.Name != "soft")
                    || step.Elements().Any(static part => part.Name != "boosters");
                if (hasMore || (NumberOf(step, "soft") > 0 ? 1 : 0) + boosters != 1) Tell(defs, step, "a step gives either coins or boosters of one kind");
            }
        }
    }

    private void CheckSales(ConfigFile sales)
    {
        string[] returning = [
            .. sales.Root.Descendants("sale").Where(static sale => ValueOf(sale, "interval").Length > 0).Select(static sale => ValueOf(sale, "name"))];
        foreach (XElement sale in sales.Root.Descendants("sale"))
        {
            CheckThings(sales, sale, townThings: 1);
            CheckPictures(sales, sale);
            DateTime end = TimeOf(sale, "end");
            if (end != default && end <= TimeOf(sale, "start")) Tell(sales, sale, $"\"{ValueOf(sale, "name")}\" would never start: it ends before it begins");
            foreach (string blocking in ValueOf(sale, "blocking_sales").Split(',', StringSplitOptions.RemoveEmptyEntries).Intersect(returning))
                Tell(sales, sale,
                    $"\"{blocking}\" comes again and again: from its first end on, \"{ValueOf(sale, "name")}\" would never start. "
                        + "Take it out of blocking_sales");
        }
    }

    /// <summary>A sale waits for its pictures, which come with the game or from a content server.</summary>
    private void CheckPictures(ConfigFile sales, XElement sale)
    {
        string view = ValueOf(sale, "view_id");
        string[] missing = [
            .. SaleCdnResourceNames.AllNecessaryResourcesNames.Select(name => $"{view}_{name}.svg")
                .Where(file => !File.Exists(Path.Combine(assetsFolder, "resources/Sales", file)) && !File.Exists(Path.Combine(assetsFolder, "served/sales", file)))];
        if (missing.Length > 0)
            Tell(sales, sale,
                $"\"{ValueOf(sale, "name")}\" would never start: its view_id \"{view}\" needs {string.Join(", ", missing)} "
                    + "in assets/served/sales, or in assets/resources/Sales for new games alone");
    }

    /// <summary>Players must see all that they pay for.</summary>
    private void CheckThings(ConfigFile offers, XElement offer, int townThings)
    {
        int things = offer.Descendants().Count(static part => part.Name.LocalName is "booster" or "unlimited_booster" or "collectible")
            + offer.DescendantsAndSelf().Attributes().Count(static part => Amounts.Contains(part.Name.LocalName));
        string id = ValueOf(offer, "product_id");
        if (things > Things) Tell(offers, offer, $"\"{id}\" sells {things} things beside coins, but its window has places for {Things}");
        if (offer.Descendants("meta_object").Count() > townThings)
            Tell(offers, offer, $"the window of \"{id}\" can show {townThings} things for the town");
    }

    private void Tell(ConfigFile config, XElement item, string text) => problems.Add(config.Path, config.LineOf(item), text);
}

using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// Finds orders that nobody can cook: of a food that the farm does not have, or that takes an upgrade which the level's kitchen does not have.
/// </summary>
internal sealed class FarmChecker(IEnumerable<ConfigFile> configs, Problems problems)
{
    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);

    public void Check()
    {
        if (!_configs.TryGetValue("FarmsConfig", out ConfigFile? farms)) return;
        foreach (XElement farm in farms.Root.Descendants("farm"))
        {
            string name = ValueOf(farm, "name");
            if (_configs.TryGetValue($"FarmConfig_{name}", out ConfigFile? kitchen) && _configs.TryGetValue($"FarmLevelsConfig_{name}", out ConfigFile? levels))
                CheckFarm(name, kitchen, levels);
            else Tell(farms, farm, $"there is no FarmConfig_{name} or no FarmLevelsConfig_{name}");
        }
    }

    private void CheckFarm(string name, ConfigFile kitchen, ConfigFile levels)
    {
        if (kitchen.Root.Element("farm") is { } farm && ValueOf(farm, "name") != name) Tell(kitchen, farm, $"the farm of this file is called \"{name}\"");
        Dictionary<string, int> unlockLevels = [];
        foreach (XElement upgrade in kitchen.Root.Descendants("upgrade")) unlockLevels[ValueOf(upgrade, "name")] = (int?)upgrade.Attribute("unlock_level") ?? 0;
        Dictionary<string, HashSet<string>> menu = ReadMenu(kitchen, unlockLevels.Keys);

        foreach ((int index, XElement level) in levels.Root.Descendants("level").Index())
            CheckOrders(levels, level, menu, [.. unlockLevels.Keys.Where(upgrade => unlockLevels[upgrade] <= index)]);
        if (_configs.TryGetValue($"EndlessFarmConfig_{name}", out ConfigFile? endless)) CheckOrders(endless, endless.Root, menu, unlockLevels.Keys);
        if (!_configs.TryGetValue("StrikeEventConfig", out ConfigFile? events)) return;
        foreach (XElement level in events.Root.Descendants("levels_info").Where(info => ValueOf(info, "farm_name") == name).Elements("level"))
            CheckOrders(events, level, menu, [.. level.Descendants("upgrade").Select(static upgrade => ValueOf(upgrade, "name"))]);
    }

    /// <summary>Everything that can be ordered, with the upgrades that it takes. A food is made of those that stand above it.</summary>
    private Dictionary<string, HashSet<string>> ReadMenu(ConfigFile kitchen, IReadOnlyCollection<string> upgrades)
    {
        Dictionary<string, HashSet<string>> menu = [];
        foreach (XElement food in kitchen.Root.Descendants("foods").Elements())
        {
            string name = ValueOf(food, "name"), upgrade = ValueOf(food, "upgrade") is { Length: > 0 } other ? other : name;
            if (!upgrades.Contains(upgrade)) problems.Unknown(kitchen.Path, kitchen.LineOf(food), $"\"{name}\" belongs to no upgrade", upgrade, upgrades);
            menu[name] = [upgrade, .. GetUpgradesFor(food.Attributes("base_food").Concat(food.Attributes("cooking_item")))];
        }
        foreach (XElement dish in kitchen.Root.Descendants("alias"))
            menu[ValueOf(dish, "name")] = [.. GetUpgradesFor(dish.Attributes("base_food").Concat(dish.Elements("food").Attributes("value")))];
        foreach (XElement food in kitchen.Root.Descendants("food").Where(static food => ValueOf(food, "can_serve") == "false"))
            menu.Remove(ValueOf(food, "name"));
        return menu;

        IEnumerable<string> GetUpgradesFor(IEnumerable<XAttribute> parts)
        {
            foreach (XAttribute part in parts)
            {
                if (!menu.ContainsKey(part.Value))
                    problems.Unknown(kitchen.Path, kitchen.LineOf(part), $"there is no food \"{part.Value}\" above", part.Value, menu.Keys);
                foreach (string upgrade in menu.GetValueOrDefault(part.Value) ?? []) yield return upgrade;
            }
        }
    }

    private void CheckOrders(ConfigFile config, XElement levels, Dictionary<string, HashSet<string>> menu, IReadOnlyCollection<string> upgrades)
    {
        foreach (XElement order in levels.Descendants("food"))
        {
            string name = ValueOf(order, "name");
            if (!menu.TryGetValue(name, out HashSet<string>? needed))
                problems.Unknown(config.Path, config.LineOf(order), $"nobody can order \"{name}\" here", name, menu.Keys);
            else if (needed.Except(upgrades).FirstOrDefault() is { } missing)
                Tell(config, order, $"\"{name}\" takes the upgrade \"{missing}\", which this level does not have");
        }
    }

    private void Tell(ConfigFile config, XElement item, string text) => problems.Add(config.Path, config.LineOf(item), text);
}

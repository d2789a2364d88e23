using System.Xml.Linq;
using Tillory.Common.SpriteSetups;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// Finds orders that nobody can cook, see or name: of a food that the farm does not have, that no device of its kitchen makes, or that takes an upgrade
/// which the level's kitchen does not have.
/// </summary>
/// <param name="texts">The ids of all English texts. None when nothing is written yet.</param>
internal sealed class FarmChecker(IEnumerable<ConfigFile> configs, string assetsFolder, IReadOnlyCollection<string> texts, Problems problems)
{
    private readonly Dictionary<string, ConfigFile> _configs = configs.ToDictionary(static config => config.Name);

    public void Check()
    {
        if (!_configs.TryGetValue("FarmsConfig", out ConfigFile? farms)) return;
        foreach (XElement farm in farms.Root.Descendants("farm"))
        {
            string name = ValueOf(farm, "name");
            if (_configs.TryGetValue($"FarmConfig_{name}", out ConfigFile? foods) && _configs.TryGetValue($"FarmLevelsConfig_{name}", out ConfigFile? levels))
                CheckFarm(name, foods, levels);
            else Tell(farms, farm, $"\"{name}\" needs both assets/configs/Balance/FarmConfig_{name}.xml and assets/levels/{name}.txt");
        }
    }

    private void CheckFarm(string name, ConfigFile foods, ConfigFile levels)
    {
        CheckName(foods, "farm", name);
        Dictionary<string, int> unlockLevels = [];
        foreach (XElement upgrade in foods.Root.Descendants("upgrade")) unlockLevels[ValueOf(upgrade, "name")] = NumberOf(upgrade, "unlock_level");
        Dictionary<string, Dish> menu = ReadMenu(foods, unlockLevels.Keys);
        var kitchen = Kitchen.Read(assetsFolder, name);
        CheckUpgrades(foods, kitchen);
        CheckShop(foods, name);
        CheckLevels(foods, levels);
        HashSet<string> ordered = [];

        foreach ((int index, XElement level) in levels.Root.Descendants("level").Index())
            CheckOrders(levels, level, [.. unlockLevels.Keys.Where(upgrade => unlockLevels[upgrade] <= index)]);
        if (_configs.TryGetValue($"EndlessFarmConfig_{name}", out ConfigFile? endless))
        {
            CheckName(endless, "common", name);
            CheckOrders(endless, endless.Root, unlockLevels.Keys);
        }
        if (_configs.TryGetValue("StrikeEventConfig", out ConfigFile? events))
        {
            foreach (XElement level in events.Root.Descendants("levels_info").Where(info => ValueOf(info, "farm_name") == name).Elements("level"))
                CheckOrders(events, level, [.. level.Descendants("upgrade").Select(static upgrade => ValueOf(upgrade, "name"))]);
        }
        foreach (string dish in ordered)
        {
            if (kitchen != null) CheckKitchen(foods, menu[dish], kitchen);
            string text = $"Common.FoodNames.{name}.{dish}";
            if (texts.Count > 0 && !texts.Contains(text)) Tell(foods, menu[dish].Item, $"\"{dish}\" has no name: write the text \"{text}\"");
        }

        void CheckOrders(ConfigFile config, XElement orders, IReadOnlyCollection<string> upgrades)
        {
            foreach (XElement order in orders.Descendants("food"))
            {
                string food = ValueOf(order, "name");
                if (!menu.TryGetValue(food, out Dish? dish))
                {
                    problems.Unknown(config.Path, config.LineOf(order),
                        $"nobody can order \"{food}\" here: {foods.Name} serves nothing of that name", food, menu.Keys);
                    continue;
                }
                ordered.Add(food);
                if ((dish.Upgrades.Except(upgrades).FirstOrDefault() ?? FindMissing(dish, kitchen, upgrades)) is { } missing)
                    Tell(config, order, $"\"{food}\" takes the upgrade \"{missing}\", which this level does not have");
            }
        }
    }

    private void CheckName(ConfigFile file, string element, string farm)
    {
        if (file.Root.Element(element) is { } named && ValueOf(named, "name") != farm) Tell(file, named, $"the farm of this file is called \"{farm}\"");
    }

    /// <summary>An upgrade without which no device for one of the dish's foods stands in the kitchen.</summary>
    private static string? FindMissing(Dish dish, Kitchen? kitchen, IReadOnlyCollection<string> upgrades) => dish.Steps
        .Select(step => kitchen?.DevicesFor(step.Role, step.Food).Select(device => device.Except(upgrades).ToArray()).MinBy(static lacking => lacking.Length))
        .FirstOrDefault(static lacking => lacking is { Length: > 0 })?[0];

    /// <summary>Everything that can be ordered. A food is made of those that stand above it.</summary>
    private Dictionary<string, Dish> ReadMenu(ConfigFile foods, IReadOnlyCollection<string> upgrades)
    {
        Dictionary<string, Dish> menu = [];
        foreach (XElement food in foods.Root.Descendants("foods").Elements())
        {
            string name = ValueOf(food, "name"), upgrade = ValueOf(food, "upgrade") is { Length: > 0 } other ? other : name;
            if (!upgrades.Contains(upgrade)) problems.Unknown(foods.Path, foods.LineOf(food), $"\"{name}\" belongs to no upgrade", upgrade, upgrades);
            menu[name] = new Dish(food, [name], [upgrade, .. GetUpgradesFor(food.Attributes("base_food").Concat(food.Attributes("cooking_item")))],
                [(FoodRole.Made, name), .. StepsOf(ValueOf(food, "cooking_item"))]);
        }
        foreach (XElement dish in foods.Root.Descendants("alias"))
        {
            string baseFood = ValueOf(dish, "base_food");
            string[] additions = [.. dish.Elements("food").Select(static food => ValueOf(food, "value"))];
            menu[ValueOf(dish, "name")] = new Dish(dish, [baseFood, .. additions],
                [.. GetUpgradesFor(dish.Attributes("base_food").Concat(dish.Elements("food").Attributes("value")))],
                [.. StepsOf(baseFood), .. additions.Select(static food => (FoodRole.Added, food))]);
        }
        foreach (XElement food in foods.Root.Descendants("food").Where(static food => ValueOf(food, "can_serve") == "false"))
            menu.Remove(ValueOf(food, "name"));
        return menu;

        IReadOnlyList<(FoodRole, string)> StepsOf(string food) => menu.GetValueOrDefault(food)?.Steps ?? [];

        IEnumerable<string> GetUpgradesFor(IEnumerable<XAttribute> parts)
        {
            foreach (XAttribute part in parts)
            {
                if (!menu.ContainsKey(part.Value))
                    problems.Unknown(foods.Path, foods.LineOf(part), $"there is no food \"{part.Value}\" above", part.Value, menu.Keys);
                foreach (string upgrade in menu.GetValueOrDefault(part.Value)?.Upgrades ?? []) yield return upgrade;
            }
        }
    }

    /// <summary>Whether a dish that somebody orders can be made there, put together and shown.</summary>
    private void CheckKitchen(ConfigFile foods, Dish dish, Kitchen kitchen)
    {
        foreach ((FoodRole role, string food) in dish.Steps.Where(step => kitchen.DevicesFor(step.Role, step.Food).Count == 0))
            Tell(foods, dish.Item, $"no device {(role == FoodRole.Made ? "makes" : "adds")} \"{food}\": let one of those in {PathOf(kitchen.Scene)} do it"
                + (role == FoodRole.Made ? ", by its filterFoods or foodName" : ""));
        foreach (string food in dish.Foods.Skip(1).Where(food => !kitchen.Allows(food, dish.Foods[0])))
            Tell(foods, dish.Item, $"\"{food}\" may not go onto \"{dish.Foods[0]}\": allow it in {PathOf(kitchen.Dishes)}");
        foreach (string food in kitchen.FindUnseen(dish.Foods))
            Tell(foods, dish.Item, $"\"{food}\" has no picture for orders: give it a FoodSprites in {PathOf(kitchen.Pictures)}");
        foreach (XElement food in foods.Root.Descendants("foods").Elements().Where(food => dish.Foods.Contains(ValueOf(food, "name"))))
        {
            CheckLooks(foods, food, ValueOf(food, "name"), kitchen);
            if (food.Attribute("cooking_item") is { } raw) CheckCooking(foods, food, ValueOf(food, "name"), raw.Value, kitchen);
        }
    }

    /// <summary>Each level of its upgrade shows a food in another way.</summary>
    private void CheckLooks(ConfigFile foods, XElement item, string food, Kitchen kitchen)
    {
        string upgrade = item.Attribute("upgrade")?.Value ?? food;
        int levels = foods.Root.Descendants("upgrade").Where(other => ValueOf(other, "name") == upgrade).Descendants("level").Count();
        int looks = kitchen.CountLooks(food);
        if (looks > 0 && looks < levels)
            Tell(foods, item, $"\"{food}\" has pictures for only {looks} of the {levels} levels of \"{upgrade}\": add the others in {PathOf(kitchen.Pictures)}");
    }

    /// <summary>What one level of an upgrade says of these, all do. Nothing fits into a pan without places, so nobody could win.</summary>
    private void CheckUpgrades(ConfigFile foods, Kitchen? kitchen)
    {
        foreach (XElement upgrade in foods.Root.Descendants("upgrade"))
        {
            XElement[] levels = [.. upgrade.Descendants("level")];
            foreach (string value in new[] { "places", "time", "food_price" }.Where(value => levels.Attributes(value).Any()))
                foreach (XElement level in levels.Where(level => level.Attribute(value) == null))
                    Tell(foods, level, $"\"{ValueOf(upgrade, "name")}\" has no \"{value}\" at this level, but at others");
            // Players would pay for the others, and find none.
            if (kitchen?.CountPlaces(ValueOf(upgrade, "name")) is not { } most) continue;
            foreach (XElement level in levels.Where(level => NumberOf(level, "places") > most))
                Tell(foods, level, $"\"{ValueOf(upgrade, "name")}\" " + (most > 0
                    ? $"has only {most} of these places in its template: add the others there"
                    : $"does not stand in {PathOf(kitchen.Scene)}"));
        }
    }

    /// <summary>Players wait for ever for what comes after the last level, which may still be written. Guests leave before a slow machine is ready.</summary>
    private void CheckLevels(ConfigFile foods, ConfigFile levels)
    {
        if (levels.Root.Descendants("level").MaxBy(static level => TimeOf(level, "wait")) is not { } patient) return;
        int count = levels.Root.Descendants("level").Count();
        foreach (XElement item in foods.Root.Descendants().Where(item => NumberOf(item, "unlock_level") >= count))
            problems.Warn(foods.Path, foods.LineOf(item),
                $"the farm has only {count} levels, and the first is 0: so far nobody gets what comes with {ValueOf(item, "unlock_level")}");
        foreach (XElement machine in foods.Root.Descendants("level").Where(machine => TimeOf(machine, "time") > TimeOf(patient, "wait")))
            Tell(foods, machine, $"this takes {ValueOf(machine, "time")}, but nobody waits longer than {ValueOf(patient, "wait")} there");
    }

    /// <summary>The shop shows whatever it sells, at each of its levels.</summary>
    private void CheckShop(ConfigFile foods, string farm)
    {
        string pictures = $"farm_{farm.ToLowerInvariant()}_upgrades_spritesetup/Farm_{farm}_Upgrades", file = Path.Combine(assetsFolder, "bundles", pictures + ".xml");
        if (!File.Exists(file)) return;
        XElement[] icons = [.. XElement.Load(file).Descendants().Where(static icon => icon.Attribute("upgradeName") != null)];
        foreach (XElement upgrade in foods.Root.Descendants("upgrade").Where(static upgrade => upgrade.Descendants().Attributes("price_soft").Any()))
        {
            string name = ValueOf(upgrade, "name");
            foreach ((int level, XElement item) in upgrade.Descendants("level").Index().Where(item => !Array.Exists(icons, icon => ValueOf(icon, "upgradeName") == name
                && (icon.Name == nameof(FarmUpgradeSpriteSetup.MachineUpgradeIcon) || NumberOf(icon, "level") == item.Index))))
                Tell(foods, item, $"the shop has no picture of this: write <UpgradeIcon upgradeName=\"{name}\" level=\"{level}\" sprite=\"...\"/> in {PathOf(pictures)}");
        }
    }

    /// <summary>What is made of another food: the farmer must know it, and the player see it burn.</summary>
    private void CheckCooking(ConfigFile foods, XElement item, string food, string raw, Kitchen kitchen)
    {
        if (!kitchen.Tells(raw, food))
            Tell(foods, item, $"the farmer does not know that \"{raw}\" becomes \"{food}\": "
                + $"write <FoodChainInfo foods=\"{raw} {food}\"/> in {PathOf(kitchen.Scene)}");
        IEnumerable<string> burning = foods.Root.Descendants("upgrade").Where(static upgrade => upgrade.Descendants().Attributes("overcook_time").Any())
            .Select(static upgrade => ValueOf(upgrade, "name"));
        if (kitchen.DevicesFor(FoodRole.Made, food).Any(device => device.Overlaps(burning)) && !kitchen.HasPicture(food, "perished"))
            Tell(foods, item, $"\"{food}\" can burn, but nobody would see it: give it a \"perished\" picture in {PathOf(kitchen.Pictures)}");
    }

    private static string PathOf(string address) => $"assets/bundles/{address}.xml";

    private void Tell(ConfigFile config, XElement item, string text) => problems.Add(config.Path, config.LineOf(item), text);

    /// <param name="Item">Where it is written.</param>
    /// <param name="Foods">What a customer gets, from the base on.</param>
    /// <param name="Steps">What devices have to do for it.</param>
    private sealed record Dish(XElement Item, IReadOnlyList<string> Foods, HashSet<string> Upgrades, IReadOnlyList<(FoodRole Role, string Food)> Steps);
}

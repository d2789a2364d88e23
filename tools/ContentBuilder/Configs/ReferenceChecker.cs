using System.Collections;
using System.Xml.Linq;
using System.Xml.XPath;
using Tillory.Core.Controller;
using Tillory.Core.Controller.Ads;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds names in configs that nothing has, in the same config or in another one, and things whose names players could not read.</summary>
/// <param name="texts">The ids of all English texts.</param>
internal sealed class ReferenceChecker(IReadOnlyCollection<ConfigFile> configs, IReadOnlyCollection<string> texts, Problems problems)
{
    private const string Everywhere = "";

    /// <summary>What stands at one place must also stand at the other. Places are XPaths below the root.</summary>
    private static readonly (string Thing, string Config, string Place, string OtherConfig, string OtherPlace)[] References =
    [
        ("product", Everywhere, "//@product_id", "PurchasesConfig", "purchase/@value"),
        ("segment", Everywhere, "//@segment", "SegmentationConfig", "segment/@name"),
        ("town object", Everywhere, "//meta_object/@type", "MetaConfig", "(decors | houses | factories | markets)/*/@type"),
        ("dialog", "StoryConfig", "level/step/@id", "DialogConfig", "dialogs/dialog/@id"),
        ("farm", "EndlessConfig", "farms/farm/@value", "FarmsConfig", "farms/farm/@name"),
        ("farm", "StrikeEventConfig", "event/levels_info/@farm_name", "FarmsConfig", "farms/farm/@name"),
        ("road", "MetaConfig", "initial_road/@type", "MetaConfig", "roads/road/@type"),
        ("product", "MetaConfig", "factories//ingredient/@name | markets//resource/@name", "MetaConfig", "factories/factory/production/@produce"),
        ("product on sale", "MetaQuestsConfig", "levels//resource/@name", "MetaConfig",
            "markets//resource/@name | factories/factory[cafe]/production/@produce"),
        ("house", "MetaRestorationConfig", "objects/object[@type='House']/@subtype", "MetaConfig", "houses/house/@type"),
        ("factory", "MetaRestorationConfig", "objects/object[@type='Factory']/@subtype", "MetaConfig", "factories/factory/@type"),
        ("market", "MetaRestorationConfig", "objects/object[@type='Market']/@subtype", "MetaConfig", "markets/market/@type"),
    ];

    /// <summary>What the game's code gives a meaning to, and the class that has all of it. Where a feature is misspelt, it is off.</summary>
    private static readonly (string Thing, string Config, string Place, Type Names)[] Meanings =
    [
        ("feature", "FeaturesConfig", "features/feature/@name", typeof(FeatureNames)),
        ("place for ads", "AdPlacementsConfig", "*/placement/@name", typeof(AdPlacementNames)),
    ];

    /// <summary>What players see of the thing at a place: {0} is what stands there, {1} the name of what is around it.</summary>
    private static readonly (string Config, string Place, string Text)[] Titles =
    [
        ("FarmsConfig", "farms/farm/@name", "Common.FarmNames.{0}"),
        ("FarmConfig", "farm/upgrades/upgrade[.//@price_soft]/@name", "Common.FarmMachineNames.{1}.{0}"),
        ("DefsConfig", "boosters/booster/@type", "Common.Boosters.{0}.Title"),
        ("DefsConfig", "boosters/booster/@type", "Common.Boosters.{0}.Desc"),
        ("FarmConfig", "farm/upgrades/upgrade[@unlock_level and .//@price_soft]/@name", "Gameplay.WinWindow.Unlock.Upgrades.{1}.{0}_0.Name"),
        ("FarmConfig", "farm/upgrades/upgrade[@unlock_level and .//@price_soft]/@name", "Gameplay.WinWindow.Unlock.Upgrades.{1}.{0}_0.Desc"),
        ("SalesConfig", "sales/sale/@name", "Sales.{0}.Title"),
        ("ShopConfig", "bundles/bundle/@product_id", "MainMenu.ShopWindow.Bundles.{0}"),
        ("ShopConfig", "bundles/bundle/@label", "MainMenu.ShopWindow.Bundles.Labels.{0}"),
        ("StarterPackConfig", "starter_pack/bundle/@discount_label", "StarterPack.{1}.{0}"),
        ("DefsConfig", "update//segment/@cohort", "MainMenu.UpdateRewardWindow.Desc_{0}"),
        ("AchievementsConfig", "achievements/achievement/@type", "Achievements.{0}.Title"),
        ("AchievementsConfig", "achievements/achievement/@type", "Achievements.{0}.Desc"),
        ("DialogConfig", "dialogs/dialog/step/char/@name", "Dialog.CharacterNames.{0}"),
        ("MetaConfig", "collectibles/*/@type", "Meta.Collectibles.{0}"),
        ("MetaConfig", "(roads | decors | houses | factories | markets)/*/@type", "Meta.Objects.{0}"),
    ];

    private readonly string[] _farms = [.. configs.Where(static config => config.Class == nameof(FarmsConfig))
        .SelectMany(static config => config.Root.Descendants("farm")).Select(static farm => ValueOf(farm, "name"))];

    public void Check()
    {
        CheckTitles();
        foreach (var reference in References)
            Check(reference.Thing, reference.Config, reference.Place, reference.OtherConfig, reference.OtherPlace);
        foreach (var meaning in Meanings)
        {
            string[] known = [.. meaning.Names.GetFields().Select(static name => (string)name.GetRawConstantValue()!)];
            CheckKnown(meaning.Config, meaning.Place, known, name => $"the game has no {meaning.Thing} \"{name}\"");
        }
        Check("guest", Everywhere, "//visitors/visitor/@value", "BundleConfig", "bundle/@name[starts-with(., 'visitor_')]", "visitor_");
        CheckLevels();
    }

    /// <summary>"Sunny,7" is the eighth level of that farm. What comes behind its last one has that one's number plus one.</summary>
    private void CheckLevels()
    {
        if (_farms.Length == 0) return;
        foreach ((ConfigFile file, XAttribute level) in Find(Everywhere, "//@*[contains(name(), 'unlock_level') and contains(., ',')]"))
        {
            string[] parts = level.Value.Split(',');
            string farm = parts[0];
            if (!_farms.Contains(farm)) problems.Unknown(file.Path, file.LineOf(level), $"there is no farm \"{farm}\" in {nameof(FarmsConfig)}", farm, _farms);
            else if (int.TryParse(parts[1], out int index) && configs.FirstOrDefault(config => config.Name == $"FarmLevelsConfig_{farm}") is { } levels
                && levels.Root.Descendants("level").Count() is var count && index > count)
                problems.Warn(file.Path, file.LineOf(level), $"\"{farm}\" has only {count} levels, and the first is 0: so far there is no {level.Value}");
        }
    }

    /// <param name="prefix">Stands before each name at the other place.</param>
    private void Check(string thing, string config, string place, string otherConfig, string otherPlace, string prefix = "")
    {
        string[] known = [.. Find(otherConfig, otherPlace).Select(found => found.Name.Value[prefix.Length..])];
        if (known.Length > 0) CheckKnown(config, place, known, name => $"there is no {thing} \"{prefix}{name}\" in {otherConfig}");
    }

    private void CheckKnown(string config, string place, string[] known, Func<string, string> tell)
    {
        foreach ((ConfigFile file, XAttribute name) in Find(config, place).Where(found => !known.Contains(found.Name.Value)))
            problems.Unknown(file.Path, file.LineOf(name), tell(name.Value), name.Value, known);
    }

    /// <summary>Nobody gets to a farm that <see cref="FarmsConfig"/> does not name yet.</summary>
    private bool IsForLater(ConfigFile file) => file.Class == nameof(FarmConfig) && _farms.Length > 0
        && !_farms.Contains(ValueOf(file.Root.Element("farm"), "name"));

    private void CheckTitles()
    {
        foreach ((string config, string place, string title) in Titles)
        {
            // Where none is written yet, none is missed.
            if (!texts.Any(id => id.StartsWith(title.Split('{')[0], StringComparison.Ordinal))) continue;
            foreach ((ConfigFile file, XAttribute name) in Find(config, place).Where(found => !IsForLater(found.Config)))
            {
                XElement? around = name.Parent!.Ancestors().FirstOrDefault(static above => above.Attribute("name") != null);
                string text = string.Format(null, title, name.Value, ValueOf(around, "name"));
                if (!texts.Contains(text))
                    problems.Add(file.Path, file.LineOf(name), $"players could not read what \"{name.Value}\" is: write the text \"{text}\"");
            }
        }
    }

    private IEnumerable<(ConfigFile Config, XAttribute Name)> Find(string config, string place) =>
        from file in configs
        where config == Everywhere || file.Class == config
        from name in ((IEnumerable)file.Root.XPathEvaluate(place)).Cast<XAttribute>()
        select (file, name);
}

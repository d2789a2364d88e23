using System.Collections;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds names in configs that nothing has, in the same config or in another one.</summary>
internal sealed class ReferenceChecker(IReadOnlyCollection<ConfigFile> configs, Problems problems)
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

    public void Check()
    {
        foreach (var reference in References)
        {
            string[] known = [.. Find(reference.OtherConfig, reference.OtherPlace).Select(static found => found.Name.Value)];
            if (known.Length == 0) continue;
            foreach ((ConfigFile config, XAttribute name) in Find(reference.Config, reference.Place).Where(found => !known.Contains(found.Name.Value)))
                problems.Unknown(config.Path, config.LineOf(name),
                    $"there is no {reference.Thing} \"{name.Value}\" in {reference.OtherConfig}", name.Value, known);
        }
    }

    private IEnumerable<(ConfigFile Config, XAttribute Name)> Find(string config, string place) =>
        from file in configs
        where config == Everywhere || file.Class == config
        from name in ((IEnumerable)file.Root.XPathEvaluate(place)).Cast<XAttribute>()
        select (file, name);
}

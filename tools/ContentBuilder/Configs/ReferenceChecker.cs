using System.Collections;
using System.Xml;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds names in configs that nothing has, in the same config or in another one.</summary>
internal sealed class ReferenceChecker(IEnumerable<string> files, Problems problems)
{
    /// <summary>What stands at one place must also stand at the other. Places are XPaths below the root.</summary>
    private static readonly (string Thing, string Config, string Place, string OtherConfig, string OtherPlace)[] References =
    [
        ("product", "ShopConfig", "//@product_id", "PurchasesConfig", "purchase/@value"),
        ("product", "SalesConfig", "//@product_id", "PurchasesConfig", "purchase/@value"),
        ("product", "StarterPackConfig", "//@product_id", "PurchasesConfig", "purchase/@value"),
        ("segment", "SalesConfig", "sales/sale/@segment", "SegmentationConfig", "segment/@name"),
        ("segment", "StarterPackConfig", "starter_pack/@segment", "SegmentationConfig", "segment/@name"),
        ("road", "MetaConfig", "initial_road/@type", "MetaConfig", "roads/road/@type"),
        ("product", "MetaConfig", "factories//ingredient/@name | markets//resource/@name", "MetaConfig", "factories/factory/production/@produce"),
        ("product", "MetaQuestsConfig", "levels//resource/@name", "MetaConfig", "markets//resource/@name | factories/factory[cafe]/production/@produce"),
        ("house", "MetaRestorationConfig", "objects/object[@type='House']/@subtype", "MetaConfig", "houses/house/@type"),
        ("factory", "MetaRestorationConfig", "objects/object[@type='Factory']/@subtype", "MetaConfig", "factories/factory/@type"),
        ("market", "MetaRestorationConfig", "objects/object[@type='Market']/@subtype", "MetaConfig", "markets/market/@type"),
        ("town object", "SalesConfig", "//meta_object/@type", "MetaConfig", "(decors | houses | factories | markets)/*/@type"),
        ("town object", "MetaFarmLevelsConfig", "//meta_object/@type", "MetaConfig", "(decors | houses | factories | markets)/*/@type"),
    ];

    private readonly ILookup<string, (string Path, XElement Root)> _files =
        files.ToLookup(static file => Path.GetFileNameWithoutExtension(file).Split('_')[0], static file => (file, XElement.Load(file, LoadOptions.SetLineInfo)));

    public void Check()
    {
        foreach (var reference in References.Where(reference => _files.Contains(reference.OtherConfig)))
        {
            string[] known = [.. _files[reference.OtherConfig].SelectMany(file => Find(file.Root, reference.OtherPlace)).Select(static name => name.Value)];
            foreach ((string path, XElement root) in _files[reference.Config])
                foreach (XAttribute name in Find(root, reference.Place).Where(name => !known.Contains(name.Value)))
                    problems.Unknown(path, ((IXmlLineInfo)name).LineNumber, $"there is no {reference.Thing} \"{name.Value}\" in {reference.OtherConfig}", name.Value, known);
        }
    }

    private static IEnumerable<XAttribute> Find(XElement root, string place) => ((IEnumerable)root.XPathEvaluate(place)).Cast<XAttribute>();
}

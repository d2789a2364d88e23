using System.Collections;
using System.Xml;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Tillory.Common;

/// <summary>Marks a field with a name that a config gives. All variants of the config count, so a food may be any farm's.</summary>
/// <param name="path">Where the names stand, from the config's root on.</param>
public abstract class ConfigNameAttribute(string what, string config, string path) : KnownNameAttribute(what)
{
    private static (Bundle? From, ILookup<string, XElement?> Configs) _read = (null, Read(null));

    public override IEnumerable<string>? NamesFor(object owner)
    {
        Bundle? resources = Assets.Loaded("resources");
        if (_read.From != resources) _read = (resources, Read(resources));
        XElement?[] roots = [.. _read.Configs[config]];
        return roots.Length == 0 || roots.Contains(null)
            ? null
            : roots.SelectMany(root => ((IEnumerable)root!.XPathEvaluate(path)).Cast<XAttribute>()).Select(static name => name.Value);
    }

    /// <summary>"Configs/Balance/FarmConfig_America" is a FarmConfig.</summary>
    private static ILookup<string, XElement?> Read(Bundle? resources) =>
        (resources?.NamesOf(AssetKind.Text) ?? []).Where(static name => name.StartsWith("Configs/", StringComparison.Ordinal))
        .ToLookup(static name => name.Split('/')[^1].Split('_')[0], name => Parse(resources!.Load<TextAsset>(name)!.Text));

    /// <summary>Null for a broken one: that is told elsewhere, and its names can't be known.</summary>
    private static XElement? Parse(string text)
    {
        try
        {
            return XElement.Parse(text);
        }
        catch (XmlException)
        {
            return null;
        }
    }
}

using System.Xml;
using System.Xml.XPath;

namespace Tillory.Core.Controller;

/// <summary>Puts a group's value into a config's document. A patch that cannot be applied changes nothing and costs only itself.</summary>
public static class ConfigPatcher
{
    private const string RootPrefix = "root/";

    /// <returns>How many values it has changed.</returns>
    public static int Apply(ABTestOverrideGroupOverrideInfo patch, XmlNode root)
    {
        XmlNode[] nodes = Select(patch, root);
        if (nodes.FirstOrDefault(static node => node is not (XmlAttribute or XmlText)) is { } refused)
        {
            Report(patch, $"\"{refused.Name}\" has no value; select an attribute.");
            return 0;
        }
        foreach (XmlNode node in nodes) node.Value = patch.Value;
        return nodes.Length;
    }

    // All nodes are found before the first one changes, since a path may ask for the very value that the patch replaces.
    private static XmlNode[] Select(ABTestOverrideGroupOverrideInfo patch, XmlNode root)
    {
        string path = patch.Selector.StartsWith(RootPrefix, StringComparison.OrdinalIgnoreCase) ? patch.Selector[RootPrefix.Length..] : patch.Selector;
        try
        {
            return [.. root.SelectNodes(path)!.Cast<XmlNode>()];
        }
        catch (XPathException exception)
        {
            Report(patch, exception.Message);
            return [];
        }
    }

    private static void Report(ABTestOverrideGroupOverrideInfo patch, string fault) =>
        Log.TraceException(new AbTestOverrideException($"{patch.ConfigName} keeps its values at \"{patch.Selector}\": {fault}"));
}

using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>
/// Draws the same clothes in other colours. A gradient "dress_pink" with data-instead="dress" makes of every part that is painted with "dress"
/// another one, "body_pink" of "body", for a skin of the figure.
/// </summary>
public static partial class SvgDyes
{
    public static void Apply(XElement root)
    {
        var dyes = root.Descendants()
            .Where(gradient => gradient.Attribute("data-instead") != null)
            .ToLookup(gradient => ColourOf((string)gradient.Attribute("id")!), gradient => (string)gradient.Attribute("data-instead")!);
        XElement[] parts = [.. root.Elements().Where(part => part.Name.LocalName == "g" && part.Attribute("id") != null)];
        foreach (IGrouping<string, string> dye in dyes)
            root.Add(new XElement(root.Name.Namespace + "defs", parts.Where(part => IsPaintedWith(part, dye)).Select(part => Copy(part, dye))));
    }

    private static string ColourOf(string id) => id[(id.LastIndexOf('_') + 1)..];

    private static bool IsPaintedWith(XElement part, IEnumerable<string> gradients) =>
        part.DescendantsAndSelf().Attributes()
            .Any(attribute => Reference().Match(attribute.Value) is { Success: true } match && gradients.Contains(match.Value));

    private static XElement Copy(XElement part, IGrouping<string, string> dye)
    {
        var copy = new XElement(part);
        string[] own = [.. copy.DescendantsAndSelf().Attributes("id").Select(id => id.Value)];
        foreach (XAttribute attribute in copy.DescendantsAndSelf().Attributes())
            attribute.Value = attribute.Name.LocalName == "id" ? $"{attribute.Value}_{dye.Key}"
                : Reference().Replace(attribute.Value,
                    match => dye.Contains(match.Value) || own.Contains(match.Value) ? $"{match.Value}_{dye.Key}" : match.Value);
        return copy;
    }

    [GeneratedRegex(@"(?<=^url\(#)[^)]+")]
    private static partial Regex Reference();
}

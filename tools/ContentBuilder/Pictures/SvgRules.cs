using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>What a picture may consist of; assets/art/STYLE.md says it for those who draw.</summary>
public static partial class SvgRules
{
    private static readonly string[] Common =
    [
        "id", "transform", "opacity", "fill", "fill-opacity", "fill-rule", "stroke", "stroke-width", "stroke-opacity", "stroke-linecap", "stroke-linejoin",
        "stroke-miterlimit", "stroke-dasharray", "stroke-dashoffset", "clip-path", "clip-rule",
    ];

    private static readonly string[] Gradient = ["id", "gradientUnits", "gradientTransform", "spreadMethod", "href"];

    private static readonly Dictionary<string, string[]> Allowed = new()
    {
        ["svg"] = [.. Common, "version", "viewBox", "width", "height", "data-pivot", "data-border", "data-scale"],
        ["defs"] = [],
        ["g"] = Common,
        ["path"] = [.. Common, "d"],
        ["rect"] = [.. Common, "x", "y", "width", "height", "rx", "ry"],
        ["circle"] = [.. Common, "cx", "cy", "r"],
        ["ellipse"] = [.. Common, "cx", "cy", "rx", "ry"],
        ["line"] = [.. Common, "x1", "y1", "x2", "y2"],
        ["polygon"] = [.. Common, "points"],
        ["polyline"] = [.. Common, "points"],
        ["use"] = [.. Common, "href", "x", "y", "width", "height"],
        ["clipPath"] = ["id", "clipPathUnits", "transform"],
        ["linearGradient"] = [.. Gradient, "x1", "y1", "x2", "y2"],
        ["radialGradient"] = [.. Gradient, "cx", "cy", "r", "fx", "fy", "fr"],
        ["stop"] = ["offset", "stop-color", "stop-opacity"],
    };

    public static void Check(string file, XElement root, Problems problems)
    {
        ILookup<string, XElement> ids = root.Descendants()
            .Where(element => element.Attribute("id") != null)
            .ToLookup(element => element.Attribute("id")!.Value);
        foreach (IGrouping<string, XElement> same in ids)
            foreach (XElement again in same.Skip(1)) problems.Add(file, LineOf(again), $"the id \"{same.Key}\" is there twice");

        foreach (XElement element in root.DescendantsAndSelf())
        {
            string name = element.Name.LocalName;
            if (!Allowed.TryGetValue(name, out string[]? allowed))
            {
                problems.Unknown(file, LineOf(element), $"a picture must not hold <{name}>", name, Allowed.Keys);
                continue;
            }
            foreach (XAttribute attribute in element.Attributes().Where(attribute => !attribute.IsNamespaceDeclaration))
                CheckAttribute(file, attribute, allowed, ids, problems);
        }
    }

    public static int LineOf(IXmlLineInfo place) => place.LineNumber;

    private static void CheckAttribute(string file, XAttribute attribute, string[] allowed, ILookup<string, XElement> ids, Problems problems)
    {
        string name = attribute.Name.LocalName, value = attribute.Value;
        int line = LineOf(attribute);
        if (!allowed.Contains(name) && !name.StartsWith("data-", StringComparison.Ordinal))
        {
            problems.Unknown(file, line, $"<{attribute.Parent!.Name.LocalName}> must not have \"{name}\"", name, allowed);
            return;
        }
        if (name is "fill" or "stroke" or "stop-color" && !Colour().IsMatch(value))
            problems.Add(file, line, $"\"{value}\" is no colour; write #RRGGBB, none or url(#ID)");
        string? reference = null;
        if (name == "href" && !SvgIncludes.IsInclude(attribute.Parent!)) reference = value.StartsWith('#') ? value[1..] : "";
        else if (Reference().Match(value) is { Success: true } match) reference = match.Groups[1].Value;
        if (reference != null && !ids.Contains(reference))
            problems.Unknown(file, line, $"nothing in this picture has the id \"{(reference.Length > 0 ? reference : value)}\"",
                reference, ids.Select(id => id.Key));
    }

    [GeneratedRegex(@"^(#[0-9A-Fa-f]{3}|#[0-9A-Fa-f]{6}|none|url\(#[^)]+\))$")]
    private static partial Regex Colour();

    [GeneratedRegex(@"^url\(#([^)]+)\)$")]
    private static partial Regex Reference();
}

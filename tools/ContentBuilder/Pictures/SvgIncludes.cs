using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>
/// Lets a picture show others: in place of &lt;use href="nest_1.svg" x="10"/&gt; comes what that file draws, and of &lt;use href="girl.svg#head"/&gt; only
/// that part of it.
/// </summary>
public static partial class SvgIncludes
{
    /// <summary>The files whose drawings are now in this one.</summary>
    public static IReadOnlyList<string> Resolve(string file, XElement root, Problems problems)
    {
        List<string> included = [];
        foreach (XElement use in root.Descendants().Where(IsInclude).ToArray())
        {
            string[] href = use.Attribute("href")!.Value.Split('#');
            string other = PathOf(file, href[0]);
            if (!File.Exists(other)) problems.Add(file, SvgRules.LineOf(use), $"there is no picture {href[0]}, seen from its folder");
            else if (FilesIn(other).Append(other).Contains(Path.GetFullPath(file)))
                problems.Add(file, SvgRules.LineOf(use), $"{href[0]} shows this picture, so this one cannot show it");
            else if (SvgPicture.Read(other, problems) is { } drawing)
            {
                included.AddRange([other, .. Resolve(other, drawing, problems)]);
                string[] parts = [.. drawing.Descendants().Attributes("id").Select(static id => id.Value)];
                if (href.Length == 1 || parts.Contains(href[1])) use.AddBeforeSelf(Place(drawing, href.ElementAtOrDefault(1), use, $"from{included.Count}_"));
                else problems.Unknown(file, SvgRules.LineOf(use), $"{href[0]} has no part \"{href[1]}\"", href[1], parts);
            }
            use.Remove();
        }
        return included;
    }

    /// <summary>The files that a picture shows, and those that they show, without reading them closely.</summary>
    public static IEnumerable<string> FilesIn(string file)
    {
        List<string> found = [Path.GetFullPath(file)];
        for (int i = 0; i < found.Count; i++)
            found.AddRange([.. Included().Matches(File.ReadAllText(found[i])).Select(match => PathOf(found[i], match.Value)).Where(File.Exists).Except(found)]);
        return found.Skip(1);
    }

    private static string PathOf(string file, string href) => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, href));

    internal static bool IsInclude(XElement element) =>
        element.Name.LocalName == "use" && (string?)element.Attribute("href") is { } href && !href.StartsWith('#');

    /// <summary>The drawing, or one part of it, in a group of its own. Its ids get a prefix, so that they meet no others.</summary>
    private static XElement Place(XElement drawing, string? part, XElement place, string prefix)
    {
        foreach (XAttribute attribute in drawing.Descendants().Attributes())
            attribute.Value = attribute.Name.LocalName == "id" ? prefix + attribute.Value : Reference().Replace(attribute.Value, "#" + prefix);
        string move = $"translate({(string?)place.Attribute("x") ?? "0"} {(string?)place.Attribute("y") ?? "0"})";
        XNamespace svg = place.Name.Namespace;
        return new XElement(svg + "g", new XAttribute("transform", move), part == null
            ? drawing.Elements()
            : [new XElement(svg + "defs", drawing.Elements()), new XElement(svg + "use", new XAttribute("href", "#" + prefix + part))]);
    }

    /// <summary>The sign before a name: of "#name" or "url(#name)", not of a colour.</summary>
    [GeneratedRegex(@"(?<=^url\()#|^#(?![0-9A-Fa-f]{3}$|[0-9A-Fa-f]{6}$)")]
    private static partial Regex Reference();

    [GeneratedRegex("""(?<=<use\s[^>]*href=")[^"]+\.svg""")]
    private static partial Regex Included();
}

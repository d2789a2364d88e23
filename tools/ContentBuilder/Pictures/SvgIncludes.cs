using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Lets a picture show others: in place of &lt;use href="nest_1.svg" x="10"/&gt; comes what that file draws.</summary>
public static partial class SvgIncludes
{
    private const string Ending = ".svg";

    /// <summary>The files whose drawings are now in this one.</summary>
    public static IReadOnlyList<string> Resolve(string file, XElement root, Problems problems)
    {
        List<string> included = [];
        foreach (XElement use in root.Descendants().Where(IsInclude).ToArray())
        {
            string href = use.Attribute("href")!.Value, other = PathOf(file, href);
            if (!File.Exists(other))
            {
                problems.Add(file, SvgRules.LineOf(use), $"there is no picture {href}, seen from its folder");
                continue;
            }
            included.Add(other);
            use.ReplaceWith(Read(other, use, $"from{included.Count}_"));
        }
        return included;
    }

    /// <summary>The files that a picture shows, without reading it closely.</summary>
    public static IEnumerable<string> FilesIn(string file) => Included().Matches(File.ReadAllText(file)).Select(match => PathOf(file, match.Value));

    private static string PathOf(string file, string href) => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, href));

    private static bool IsInclude(XElement element) =>
        element.Name.LocalName == "use" && ((string?)element.Attribute("href"))?.EndsWith(Ending, StringComparison.Ordinal) == true;

    /// <summary>The drawing in a group of its own. Its ids get a prefix, so that they meet no others.</summary>
    private static XElement Read(string file, XElement place, string prefix)
    {
        XElement drawing = XDocument.Load(file).Root!;
        foreach (XAttribute attribute in drawing.Descendants().Attributes())
            attribute.Value = attribute.Name.LocalName == "id" ? prefix + attribute.Value : Reference().Replace(attribute.Value, "#" + prefix);
        string move = $"translate({(string?)place.Attribute("x") ?? "0"} {(string?)place.Attribute("y") ?? "0"})";
        return new XElement(place.Name.Namespace + "g", new XAttribute("transform", move), drawing.Elements());
    }

    /// <summary>The sign before a name: of "#name" or "url(#name)", not of a colour.</summary>
    [GeneratedRegex(@"(?<=^url\()#|^#(?![0-9A-Fa-f]{3}$|[0-9A-Fa-f]{6}$)")]
    private static partial Regex Reference();

    [GeneratedRegex("""(?<=<use href=")[^"]+\.svg""")]
    private static partial Regex Included();
}

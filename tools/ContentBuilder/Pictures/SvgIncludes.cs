using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Lets a picture show others of its folder: in place of &lt;use href="nest_1.svg" x="10"/&gt; comes what that file draws.</summary>
public static partial class SvgIncludes
{
    private const string Ending = ".svg";

    /// <summary>The files whose drawings are now in this one.</summary>
    public static IReadOnlyList<string> Resolve(string file, XElement root, Problems problems)
    {
        List<string> included = [];
        foreach (XElement use in root.Descendants().Where(IsInclude).ToArray())
        {
            string other = Path.Combine(Path.GetDirectoryName(file)!, Path.GetFileName(use.Attribute("href")!.Value));
            if (!File.Exists(other))
            {
                problems.Add(file, SvgRules.LineOf(use), $"there is no picture {Path.GetFileName(other)} in its folder");
                continue;
            }
            included.Add(other);
            use.ReplaceWith(Read(other, use, $"from{included.Count}_"));
        }
        return included;
    }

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
}

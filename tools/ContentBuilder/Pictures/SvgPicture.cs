using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>A picture file that has been read and checked, but not drawn. Lengths are units, as the file has them: y grows downwards.</summary>
/// <param name="Name">The name of its asset.</param>
/// <param name="Scale">Pixels for each unit.</param>
/// <param name="Parts">The ids of its groups, from which figures are made.</param>
public sealed record SvgPicture(string File, string Name, XElement Root, Vector2 Size, Vector2 Pivot, Border Border, float Scale, IReadOnlySet<string> Parts)
{
    /// <summary>Other files that it shows.</summary>
    public IReadOnlyList<string> Included { get; private init; } = [];

    /// <summary>None after reporting why the file is no picture.</summary>
    public static SvgPicture? Load(string file, string name, Problems problems)
    {
        if (Read(file, problems) is not { } root) return null;
        // What others draw is checked where it stands.
        SvgRules.Check(file, root, problems);
        IReadOnlyList<string> included = SvgIncludes.Resolve(file, root, problems);
        SvgDyes.Apply(root);
        float[]? box = Numbers(file, root, "viewBox", 4, problems);
        if (box == null || box[0] != 0 || box[1] != 0 || box[2] <= 0 || box[3] <= 0)
        {
            problems.Add(file, SvgRules.LineOf(root), "a picture needs viewBox=\"0 0 WIDTH HEIGHT\"");
            return null;
        }

        var size = new Vector2(box[2], box[3]);
        float[] pivot = Numbers(file, root, "data-pivot", 2, problems) ?? [size.X / 2, size.Y / 2];
        float[] border = Numbers(file, root, "data-border", 4, problems) ?? [0, 0, 0, 0];
        float scale = Numbers(file, root, "data-scale", 1, problems)?[0] ?? 1;
        if (border.Any(side => side < 0) || border[0] + border[2] > size.X || border[1] + border[3] > size.Y)
            problems.Add(file, SvgRules.LineOf(root.Attribute("data-border")!), $"the border is larger than the picture, which measures {box[2]} x {box[3]}");
        if (scale <= 0)
        {
            problems.Add(file, SvgRules.LineOf(root.Attribute("data-scale")!), "data-scale must be more than 0");
            return null;
        }
        HashSet<string> parts = [.. root.Descendants()
            .Where(element => element.Name.LocalName == "g")
            .Select(group => (string?)group.Attribute("id"))
            .OfType<string>()];
        return new SvgPicture(file, name, root, size, new Vector2(pivot[0], pivot[1]), new Border(border[0], border[1], border[2], border[3]), scale, parts)
        {
            Included = included,
        };
    }

    /// <summary>None after reporting why the file is no XML.</summary>
    internal static XElement? Read(string file, Problems problems)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            problems.Unreadable(file, error);
            return null;
        }
    }

    private static float[]? Numbers(string file, XElement root, string name, int count, Problems problems)
    {
        if (root.Attribute(name) is not { } attribute) return null;
        string[] texts = attribute.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = [.. texts.Select(text => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : float.NaN)];
        if (numbers.Length == count && numbers.All(float.IsFinite)) return numbers;
        problems.Add(file, SvgRules.LineOf(attribute), $"{name} needs {(count == 1 ? "one number" : $"{count} numbers")}, not \"{attribute.Value}\"");
        return null;
    }
}

using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>A font file and how it is brought to the height and boldness of the others.</summary>
/// <param name="Index">Which one of those that a file holds.</param>
public sealed record FaceSource(string File, float Scale, float Weight, int Index);

/// <summary>What a file of assets/fonts says; assets/fonts/Main.xml explains it.</summary>
/// <param name="Language">The only one whose texts are written in it; none for all that have no font of their own.</param>
public sealed record FontSource(
    string File, string Language, float[] Sizes, float Edge, float LineHeight, float BaseLine, string Bold, FaceSource[] Faces)
{
    private static readonly string[] Attributes = ["languages", "sizes", "edge", "lineHeight", "baseLine", "bold", "file", "scale", "weight", "index"];

    /// <summary>The name by which the game finds it, "Main" or "Main_Greek".</summary>
    public string Name => Path.GetFileNameWithoutExtension(File).Split('_')[0] + (Language.Length > 0 ? $"_{Language}" : "");

    /// <summary>One for each of the file's languages. None after reporting what is wrong.</summary>
    public static FontSource[] Load(string file, Problems problems)
    {
        XElement? reading = null;
        try
        {
            XElement root = reading = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            foreach (XAttribute unknown in root.DescendantsAndSelf().Attributes().Where(attribute => !Attributes.Contains(attribute.Name.LocalName)))
                problems.Unknown(file, LineOf(unknown), $"a font has no \"{unknown.Name}\"", unknown.Name.LocalName, Attributes);
            float[] sizes = [.. Needed(root, "sizes").Split(' ').Select(XmlConvert.ToSingle).Order()];
            List<FaceSource> faces = [];
            foreach (XElement face in root.Elements("Face"))
            {
                reading = face;
                faces.Add(new FaceSource(Needed(face, "file"),
                    (float?)face.Attribute("scale") ?? 1, (float?)face.Attribute("weight") ?? 0, (int?)face.Attribute("index") ?? 0));
            }
            reading = root;
            var font = new FontSource(file, "", sizes, (float?)root.Attribute("edge") ?? 0,
                (float?)root.Attribute("lineHeight") ?? 1.2f, (float?)root.Attribute("baseLine") ?? .25f, (string?)root.Attribute("bold") ?? "", [.. faces]);
            return (string?)root.Attribute("languages") is { } languages ? [.. languages.Split(' ').Select(one => font with { Language = one })] : [font];
        }
        catch (XmlException error)
        {
            problems.Unreadable(file, error);
            return [];
        }
        catch (FormatException error)
        {
            problems.Add(file, LineOf(reading!), error.Message);
            return [];
        }
    }

    private static string Needed(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw new FormatException($"<{element.Name}> needs \"{name}\".");

    private static int LineOf(IXmlLineInfo place) => place.LineNumber;
}

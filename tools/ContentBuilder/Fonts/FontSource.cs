using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>A font file and how it is brought to the height and boldness of the others.</summary>
public sealed record FaceSource(string File, float Scale, float Weight);

/// <summary>What a file of assets/fonts says; assets/fonts/Main.xml explains it.</summary>
public sealed record FontSource(string File, float[] Sizes, float Edge, float LineHeight, float BaseLine, string Bold, FaceSource[] Faces)
{
    public string Name => Path.GetFileNameWithoutExtension(File);

    private static readonly string[] Attributes = ["sizes", "edge", "lineHeight", "baseLine", "bold", "file", "scale", "weight"];

    /// <summary>None after reporting what is wrong.</summary>
    public static FontSource? Load(string file, Problems problems)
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
                faces.Add(new FaceSource(Needed(face, "file"), (float?)face.Attribute("scale") ?? 1, (float?)face.Attribute("weight") ?? 0));
            }
            reading = root;
            return new FontSource(file, sizes, (float?)root.Attribute("edge") ?? 0,
                (float?)root.Attribute("lineHeight") ?? 1.2f, (float?)root.Attribute("baseLine") ?? .25f, (string?)root.Attribute("bold") ?? "", [.. faces]);
        }
        catch (Exception error) when (error is FormatException or XmlException)
        {
            problems.Add(file, (error as XmlException)?.LineNumber ?? LineOf(reading!), error.Message);
            return null;
        }
    }

    private static string Needed(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw new FormatException($"<{element.Name}> needs \"{name}\".");

    private static int LineOf(IXmlLineInfo place) => place.LineNumber;
}

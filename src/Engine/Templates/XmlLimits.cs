using System.Xml;

namespace Tillory.Engine;

/// <summary>
/// How much an XML text may hold, whoever sent it. Whatever works with a document calls itself for each level of it, and too many of them end the program,
/// which nothing can catch.
/// </summary>
public static class XmlLimits
{
    private const int MostLevels = 100, MostNodes = 1_000_000;

    // What a name or a value may be made of is for the one who reads it.
    private static readonly XmlReaderSettings Settings = new() { CheckCharacters = false };

    /// <summary>Reads through a text before a document is made of it. Throws where there is too much, or no XML.</summary>
    public static void Check(string text)
    {
        using XmlReader reader = XmlReader.Create(new StringReader(text), Settings);
        for (int nodes = 0; reader.Read(); nodes += 1 + reader.AttributeCount)
        {
            if (reader.Depth <= MostLevels && nodes <= MostNodes) continue;
            var place = (IXmlLineInfo)reader;
            throw new XmlException($"There are more than {MostLevels} levels or {MostNodes} nodes.", null, place.LineNumber, place.LinePosition);
        }
    }
}

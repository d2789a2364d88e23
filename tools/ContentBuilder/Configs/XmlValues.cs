using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Reads attributes of configs that are checked together. What is missing is the empty text, or 0.</summary>
internal static class XmlValues
{
    public static string ValueOf(XElement? item, string attribute) => item?.Attribute(attribute)?.Value ?? "";

    public static int NumberOf(XElement? item, string attribute) => (int?)item?.Attribute(attribute) ?? 0;
}

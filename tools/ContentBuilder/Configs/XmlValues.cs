using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Reads attributes of configs that are checked together. What is missing is the empty text, or 0. So is a wrong number: others tell of it.</summary>
internal static class XmlValues
{
    public static string ValueOf(XElement? item, string attribute) => item?.Attribute(attribute)?.Value ?? "";

    public static int NumberOf(XElement? item, string attribute) => int.TryParse(ValueOf(item, attribute), out int number) ? Math.Max(0, number) : 0;

    public static TimeSpan TimeOf(XElement? item, string attribute) => TimeDelta.TryParse(ValueOf(item, attribute), out TimeDelta time) ? time.Span : default;
}

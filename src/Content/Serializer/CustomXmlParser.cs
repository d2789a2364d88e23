using System.Xml;

namespace QN.Core.ConfigSerializer;

/// <summary>
/// Fills config records from XML by their mapping. What the file does not say keeps the record's default, and what cannot be read becomes zero;
/// only a repeated dictionary key ends the reading with an error. Any thread may use it.
/// </summary>
public sealed class CustomXmlParser(ReflectionCache cache, ILogger logger)
{
    internal const string VersionAttribute = "cfg_ver";
    internal const string KeyAttribute = "name";
    internal const string ValueAttribute = "value";

    /// <summary>Reads the record from the document's element of the name that the record's class gives.</summary>
    public bool ParseConfig(IParseableConfig record, XmlDocument document) =>
        ParseConfig(record, document.SelectFirstNode(cache.GetImplementationInfo(record.GetType()).NodeName), 0);

    /// <summary>Reads the record from a node, whatever its name. False when the node is missing or of a newer format; the record is untouched then.</summary>
    public bool ParseConfig(IParseableConfig record, XmlNode? node, int sequencePosition)
    {
        if (node == null)
        {
            logger.TraceError(LogTag.Utils, "ReflectingParser: Cannot parse config.'");
            return false;
        }
        ParseableConfigInfo info = cache.GetImplementationInfo(record.GetType());
        int version = ParseVersionFromXml(node);
        if (version > info.Version)
        {
            logger.TraceErrorFormat(LogTag.Utils, "ReflectingParser: Version of '{0}' is {1}, which, max supported is {2}",
                record.GetType(), version, info.Version);
            return false;
        }
        info.Fill(record, sequencePosition, property => property.ExistsIn(version) ? Read(property, node) : null);
        return true;
    }

    public static int ParseVersionFromXml(XmlNode node) => node.GetAttrValue(VersionAttribute, 0);

    private object? Read(ParseablePropertyInfo property, XmlNode node) => property.Shape switch
    {
        PropertyShape.Single => ReadSingle(property, node),
        PropertyShape.Dictionary => property.CreateDictionary(
            GetEntries(property, node), entry => ReadText(property.KeyParser!, entry, KeyAttribute, ""), entry => ReadItem(property, entry, 0)),
        _ => property.CreateCollection(GetEntries(property, node), (entry, position) => ReadItem(property, entry, position)),
    };

    private object? ReadSingle(ParseablePropertyInfo property, XmlNode node)
    {
        if (property.Kind == ValueKind.Simple) return ReadText(property.Parser!, node, property.PropertyConfigName, property.ValueFormat);
        XmlNode? element = property.HostedInParentNode && property.Kind == ValueKind.Legacy ? node : node.SelectFirstNode(property.PropertyConfigName);
        return element == null ? null : ReadItem(property, element, 0);
    }

    // The writer gives sets no wrapper element.
    private static IEnumerable<XmlNode> GetEntries(ParseablePropertyInfo property, XmlNode node)
    {
        bool isWrapped = property.ParentItemName.Length > 0 && property.Shape != PropertyShape.HashSet;
        XmlNode? container = isWrapped ? node.SelectFirstNode(property.ParentItemName) : node;
        return container?.Children(property.PropertyConfigName) ?? [];
    }

    private object? ReadItem(ParseablePropertyInfo property, XmlNode element, int position)
    {
        if (property.Kind == ValueKind.Simple) return ReadText(property.Parser!, element, ValueAttribute, property.ValueFormat);
        object item = Activator.CreateInstance(property.ValueType)!;
        if (property.Kind == ValueKind.Legacy) return property.Legacy!.Load(item, element);
        ParseConfig((IParseableConfig)item, element, position);
        return item;
    }

    private static object? ReadText(SimpleTypeParser parser, XmlNode node, string attribute, string format) =>
        node.GetAttrValue(attribute, "") is { Length: > 0 } text ? parser.ParseValue(text, format) : null;
}

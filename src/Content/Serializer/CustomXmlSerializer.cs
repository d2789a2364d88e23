/*
 * Turns a config record into XML, as attributes for simple values and child elements for the rest,
 * while types with a Save of their own write themselves. Every public method ends in
 * SerializeToNode, which writes the version, then each property by its shape, and last puts the
 * children in order. WriteItem calls SerializeToNode again for a nested record, so the records
 * must form a tree without cycles. Names, wrappers and hosted values have to stand where
 * CustomXmlParser looks for them, so a change here needs its counterpart there.
 */
using System.Collections;
using System.Xml;

namespace QN.Core.ConfigSerializer;

/// <summary>Writes records as the XML that <see cref="CustomXmlParser"/> reads.</summary>
public sealed class CustomXmlSerializer(ReflectionCache cache, ILogger logger, VersionInfo? context = null) : BaseSerializer(cache, context)
{
    public XmlDocument SerializeToNewDocument(IParseableConfig record)
    {
        var document = new XmlDocument();
        SerializeToNewNode(record, document);
        return document;
    }

    /// <summary>Appends the record as a new element, named as its class says unless another name is given.</summary>
    public XmlElement SerializeToNewNode(IParseableConfig record, XmlNode parent, string? elementName = null)
    {
        XmlElement element = AppendElement(parent, string.IsNullOrEmpty(elementName) ? Cache.GetImplementationInfo(record.GetType()).NodeName : elementName);
        SerializeToNode(record, element);
        return element;
    }

    /// <summary>Writes the record's attributes and children into an element that is there already.</summary>
    public void SerializeToNode(IParseableConfig record, XmlElement element)
    {
        Type type = record.GetType();
        int version = GetConfigVersion(type);
        // A missing version attribute is read back as 0, so format 0 needs none.
        if (version > 0) element.AddAttrValue(CustomXmlParser.VersionAttribute, version);
        foreach (ParseablePropertyInfo property in GetProperties(type)) Write(property, property.GetValue(record), element);
        // Has to come last, since it can only order children that are already there.
        SortXmlNodes(element, Cache.GetImplementationInfo(type));
    }

    private void Write(ParseablePropertyInfo property, object? value, XmlElement element)
    {
        switch (property.Shape)
        {
            case PropertyShape.Single:
                WriteSingle(property, value, element);
                break;
            // In the other modes a null or empty list still leaves its wrapper element behind, if
            // it has one.
            case PropertyShape.List when property.Mode == SerializationMode.TrySkipDefaultValue && value is null or IList { Count: 0 }:
                break;
            case PropertyShape.List:
                WriteItems(property, (IList?)value, GetContainer(property, element));
                break;
            // The reader looks for set entries in the record's own element, so a ParentName has no
            // effect here.
            case PropertyShape.HashSet:
                WriteItems(property, (IEnumerable?)value, element);
                break;
            // A null dictionary matches no case and writes nothing, while an empty one still gets
            // its wrapper.
            case PropertyShape.Dictionary when value != null:
                WriteEntries(property, (IDictionary)value, GetContainer(property, element));
                break;
        }
    }

    private void WriteSingle(ParseablePropertyInfo property, object? value, XmlElement element)
    {
        if (property.Kind == ValueKind.Simple)
        {
            string? text = property.Serializer!.SerializeValue(value, property.ValueFormat);
            if (!ShouldSkip(property, value, text)) element.AddAttrValue(property.PropertyConfigName, text);
            return;
        }
        // A class without an Equals of its own is compared by reference, so it never equals the
        // new instance and is written.
        if (value == null || (property.Mode == SerializationMode.TrySkipDefaultValue && value.Equals(Activator.CreateInstance(property.ValueType)))) return;
        bool isHosted = property.HostedInParentNode && property.Kind == ValueKind.Legacy;
        WriteItem(property, value, isHosted ? element : AppendElement(element, property.PropertyConfigName));
    }

    private void WriteItems(ParseablePropertyInfo property, IEnumerable? items, XmlElement container)
    {
        // A null item still gets its element, so the items after it keep their positions when read
        // back.
        foreach (object? item in items ?? Array.Empty<object>()) WriteItem(property, item, AppendElement(container, property.PropertyConfigName));
    }

    private void WriteEntries(ParseablePropertyInfo property, IDictionary entries, XmlElement container)
    {
        foreach (DictionaryEntry entry in entries)
        {
            // Key and value share one element: key "a" with the simple value 5 gives the
            // attributes name="a" and value="5". A record puts its own attributes beside the name.
            XmlElement element = AppendElement(container, property.PropertyConfigName);
            element.AddAttrValue(CustomXmlParser.KeyAttribute, property.KeySerializer!.SerializeValue(entry.Key, property.KeyFormat));
            WriteItem(property, entry.Value, element);
        }
    }

    private void WriteItem(ParseablePropertyInfo property, object? item, XmlElement element)
    {
        switch (property.Kind)
        {
            case ValueKind.Simple:
                element.AddAttrValue(CustomXmlParser.ValueAttribute, property.Serializer!.SerializeValue(item, property.ValueFormat));
                break;
            case ValueKind.Record when item != null:
                SerializeToNode((IParseableConfig)item, element);
                break;
            case ValueKind.Legacy when item != null:
                SaveLegacy(property, item, element);
                break;
        }
    }

    private void SaveLegacy(ParseablePropertyInfo property, object item, XmlElement element)
    {
        try
        {
            property.Legacy!.Save(item, element);
        }
        catch (Exception exception)
        {
            logger.TraceErrorFormat(LogTag.Utils, "CustomXmlSerializer: failed to save object of type '{0}' in '{1}': {2}",
                item.GetType().Name, property.PropertyConfigName, exception);
            // Thrown on once the log names the property, so that no caller takes a half-written
            // element for a finished one.
            throw;
        }
    }

    /// <summary>
    /// Decides whether the attribute of a simple value is left out. The reader then keeps the
    /// record's own default, so a property whose default is not zero needs a mode that still writes
    /// the zero.
    /// </summary>
    private static bool ShouldSkip(ParseablePropertyInfo property, object? value, string? text)
    {
        if (property.Mode == SerializationMode.AlwaysUseDefaultValue) return false;
        if (property.Mode == SerializationMode.TrySkipDefaultValue)
        {
            // Listed texts replace the test for zero: with only "5" listed, "5" is left out and
            // "0" is written.
            if (property.DefaultValuesFormat.Count > 0) return property.DefaultValuesFormat.Contains(text);
            // Compares the value and not its text, so a zero formatted as "0.00" is left out too.
            if (property.ValueType.IsValueType) return Equals(value, Activator.CreateInstance(property.ValueType));
        }
        // TrySkipDefaultValue also ends here for reference types without listed texts, such as
        // strings. The match is exact, so "0.00" is written.
        return text is null or "" or "0";
    }

    /// <summary>
    /// Appends a new wrapper at each call, so it is called once for all entries of a property.
    /// </summary>
    private static XmlElement GetContainer(ParseablePropertyInfo property, XmlElement element) =>
        property.ParentItemName.Length > 0 ? AppendElement(element, property.ParentItemName) : element;

    private static XmlElement AppendElement(XmlNode parent, string name)
    {
        // A document has no OwnerDocument and must create its root itself. A node can be appended
        // only within the document that created it.
        XmlElement element = (parent as XmlDocument ?? parent.OwnerDocument!).CreateElement(name);
        parent.AppendChild(element);
        return element;
    }

    // Appending a child that is there already moves it to the end.
    private static void SortXmlNodes(XmlElement element, ParseableConfigInfo info)
    {
        if (!info.HasPositions) return;
        // ToList completes the sorting before the first move changes ChildNodes. OrderBy is
        // stable, so list entries, which share a name and thus a position, keep their order.
        foreach (XmlNode child in element.ChildNodes.Cast<XmlNode>().OrderBy(child => info.GetPosition(child.Name)).ToList()) element.AppendChild(child);
    }
}

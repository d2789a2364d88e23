/*
 * Builds the content of an element from attributes and child elements. The AddAttrValue overloads
 * turn a value into text that does not depend on the culture, and Write sets it. The list and
 * dictionary methods come down to SaveNodeRawList, which appends a child for each item and lets a
 * delegate fill it. Texts in lists and names of entries pass IsLoadable first, so empty ones are
 * logged and left out. All of them change the element at once, so the order of calls is the order
 * in the document.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>Writes typed values, lists and records into XML elements, in the forms that <see cref="XmlNodeExtensions"/> reads.</summary>
public static class XmlElementExtensions
{
    /// <summary>Sets an attribute. One that is there already is replaced and moves to the end.</summary>
    public static void AddAttrValue(this XmlElement element, string name, string? value) => element.Write(name, MendCutLetters(value));

    /// <summary>
    /// Dates and durations come here too, as a long. Digits need no mending, so the text goes
    /// straight to Write.
    /// </summary>
    public static void AddAttrValue<T>(this XmlElement element, string name, T value) where T : IBinaryInteger<T> =>
        element.Write(name, value.ToString(null, CultureInfo.InvariantCulture));

    /// <summary>
    /// Lower case is the XML form; bool.ToString would give "True".
    /// </summary>
    public static void AddAttrValue(this XmlElement element, string name, bool value) => element.Write(name, value ? "true" : "false");

    /// <summary>Seven significant digits.</summary>
    public static void AddAttrValue(this XmlElement element, string name, float value) =>
        element.AddAttrValue(name, value.ToString("G7", CultureInfo.InvariantCulture));

    /// <summary>Whole seconds since 1970.</summary>
    public static void AddAttrValue(this XmlElement element, string name, DateTime value) =>
        element.AddAttrValue(name, TimeUtils.ConvertToUnixTimestamp(value));

    /// <summary>Whole milliseconds.</summary>
    public static void AddAttrValue(this XmlElement element, string name, TimeDelta value) => element.AddAttrValue(name, value.MsLong);

    public static void AddAttrValue(this XmlElement element, string name, SystemLanguage value) => element.AddAttrValue(name, value.ConvertToString());

    /// <summary>
    /// A null is left out just like the default, so the document does not tell the two apart. An
    /// empty string is written unless it is the default.
    /// </summary>
    public static void AddNonDefaultValue(this XmlElement element, string name, string? value, string? defaultValue)
    {
        if (value != null && value != defaultValue) element.AddAttrValue(name, value);
    }

    /// <summary>
    /// Whoever reads the attribute must assume the same default, or a value left out here comes
    /// back as another.
    /// </summary>
    public static void AddNonDefaultValue<T>(this XmlElement element, string name, T value, T defaultValue) where T : IBinaryInteger<T>
    {
        if (value != defaultValue) element.AddAttrValue(name, value);
    }

    public static void AddNonDefaultValue(this XmlElement element, string name, bool value, bool defaultValue)
    {
        if (value != defaultValue) element.AddAttrValue(name, value);
    }

    public static void AddNonDefaultValue(this XmlElement element, string name, float value, float defaultValue)
    {
        // Epsilon is the smallest float above zero, about 1.4e-45, so this is no tolerance for
        // rounding: 0.3 and a sum that is off in its last digit count as different. A NaN on
        // either side compares as false, and nothing is written.
        if (MathF.Abs(value - defaultValue) > float.Epsilon) element.AddAttrValue(name, value);
    }

    public static void AddNonDefaultValue(this XmlElement element, string name, DateTime value, DateTime defaultValue)
    {
        // Compares to the tick, though whole seconds are written: a value half a second after a
        // default of 12:00:00 is written, as 12:00:00.
        if (value != defaultValue) element.AddAttrValue(name, value);
    }

    /// <summary>One child element for each value, which stands in the attribute <paramref name="attribute"/>.</summary>
    public static void SaveNodeList(this XmlElement element, string name, string attribute, IEnumerable<string> values) =>
        element.SaveNodeRawList(name, values.Where(value => IsLoadable(element, name, value)), (value, child) => child.AddAttrValue(attribute, value));

    /// <summary>
    /// Numbers skip IsLoadable, as their text is never empty.
    /// </summary>
    public static void SaveNodeList(this XmlElement element, string name, string attribute, IEnumerable<int> values) =>
        element.SaveNodeRawList(name, values, (value, child) => child.AddAttrValue(attribute, value));

    /// <summary>
    /// Each value goes through the float overload and keeps seven significant digits: 0.12345678
    /// becomes 0.1234568.
    /// </summary>
    public static void SaveNodeList(this XmlElement element, string name, string attribute, IEnumerable<float> values) =>
        element.SaveNodeRawList(name, values, (value, child) => child.AddAttrValue(attribute, value));

    /// <summary>
    /// The parent is added even when there are no values, and a second call adds a second parent.
    /// </summary>
    public static void SaveNodeListWithParent(this XmlElement element, string parent, string name, string attribute, IEnumerable<string> values) =>
        element.AddChild(parent).SaveNodeList(name, attribute, values);

    /// <summary>One child element for each record.</summary>
    public static void SaveNodeList<T>(this XmlElement element, string name, IEnumerable<T> objects) where T : XmlNodeSaveable<T> =>
        element.SaveNodeRawList(name, objects, (item, child) => item.Save(child));

    /// <summary>
    /// Mind the two strings: before texts or numbers they are the child's name and its attribute,
    /// before records the parent's name and the child's.
    /// </summary>
    public static void SaveNodeList<T>(this XmlElement element, string parent, string name, IEnumerable<T> objects) where T : XmlNodeSaveable<T> =>
        element.AddChild(parent).SaveNodeList(name, objects);

    /// <summary>One child element for each item, filled by <paramref name="write"/>.</summary>
    public static void SaveNodeRawList<T>(this XmlElement element, string name, IEnumerable<T> items, Action<T, XmlElement> write)
    {
        // The child is in the document before it is filled, so a write that throws leaves it there
        // unfinished. The items are walked only here, which is also when the filters of the
        // callers run and log.
        foreach (T item in items) write(item, element.AddChild(name));
    }

    /// <summary>One child element for each entry, with the attributes "name" and "value".</summary>
    public static void SaveNodeDict(this XmlElement element, string name, IEnumerable<KeyValuePair<string, string>> dictionary) =>
        element.SaveEntries(name, dictionary, (value, child) => child.AddAttrValue("value", value));

    /// <summary>
    /// The type of the value picks the AddAttrValue overload, here that for whole numbers.
    /// </summary>
    public static void SaveNodeDict(this XmlElement element, string name, IEnumerable<KeyValuePair<string, int>> dictionary) =>
        element.SaveEntries(name, dictionary, (value, child) => child.AddAttrValue("value", value));

    public static void SaveNodeDict(this XmlElement element, string name, IEnumerable<KeyValuePair<string, long>> dictionary) =>
        element.SaveEntries(name, dictionary, (value, child) => child.AddAttrValue("value", value));

    public static void SaveNodeDict(this XmlElement element, string name, IEnumerable<KeyValuePair<string, bool>> dictionary) =>
        element.SaveEntries(name, dictionary, (value, child) => child.AddAttrValue("value", value));

    /// <summary>
    /// Values keep seven significant digits; names are kept in full.
    /// </summary>
    public static void SaveNodeDict(this XmlElement element, string name, IEnumerable<KeyValuePair<string, float>> dictionary) =>
        element.SaveEntries(name, dictionary, (value, child) => child.AddAttrValue("value", value));

    /// <summary>One child element for each entry: the attribute "name" and what the record writes.</summary>
    public static void SaveNodeDict<T>(this XmlElement element, string name, IEnumerable<KeyValuePair<string, T>> dictionary) where T : XmlNodeSaveable<T> =>
        element.SaveEntries(name, dictionary, (item, child) => item.Save(child));

    /// <summary>
    /// As with lists, an empty dictionary still leaves its parent element.
    /// </summary>
    public static void SaveNodeDictWithParent(this XmlElement element, string parent, string name, IEnumerable<KeyValuePair<string, string>> dictionary) =>
        element.AddChild(parent).SaveNodeDict(name, dictionary);

    public static void SaveNodeDictWithParent(this XmlElement element, string parent, string name, IEnumerable<KeyValuePair<string, int>> dictionary) =>
        element.AddChild(parent).SaveNodeDict(name, dictionary);

    public static void SaveNodeDictWithParent(this XmlElement element, string parent, string name, IEnumerable<KeyValuePair<string, bool>> dictionary) =>
        element.AddChild(parent).SaveNodeDict(name, dictionary);

    /// <summary>
    /// Each record writes into its own entry below the parent, next to the "name" that is already
    /// there.
    /// </summary>
    public static void SaveNodeDictWithParent<T>(this XmlElement element, string parent, string name, IEnumerable<KeyValuePair<string, T>> dictionary)
        where T : XmlNodeSaveable<T> => element.AddChild(parent).SaveNodeDict(name, dictionary);

    /// <summary>Appends a new, empty element.</summary>
    public static XmlElement AddChild(this XmlElement element, string name)
    {
        // A node can be appended only within the document that created it, so the child comes from
        // the element's own. Prefix and namespace are given as empty, as in Write.
        XmlElement child = element.OwnerDocument.CreateElement("", name, "");
        element.AppendChild(child);
        return child;
    }

    /// <summary>
    /// The child is added before the record writes, so it is there even when the record writes
    /// nothing.
    /// </summary>
    public static void SaveToNewChild<T>(this XmlElement parent, string name, XmlNodeSaveable<T> item) => item.Save(parent.AddChild(name));

    /// <summary>
    /// Puts both parts into the given element itself, as floats of seven significant digits; no
    /// child is made.
    /// </summary>
    public static void SaveVectorToNode(this Vector2 vector, XmlElement element)
    {
        element.AddAttrValue("x", vector.X);
        element.AddAttrValue("y", vector.Y);
    }

    // Given without its parts, a name would be searched for a namespace: hundreds of times in every save.
    private static void Write(this XmlElement element, string name, string? value)
    {
        XmlAttribute attribute = element.OwnerDocument.CreateAttribute("", name, "");
        attribute.Value = value;
        element.Attributes.Append(attribute);
    }

    // Half an emoji, which cutting a name to length may leave, would make every save of the document fail. It becomes U+FFFD.
    private static string? MendCutLetters(string? text) =>
        text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF') ? EncodingUtils.StringFromBytes(EncodingUtils.StringToBytes(text!)) : text;

    /// <summary>
    /// Entries are filtered before a child is made, so one without a name leaves no empty element
    /// behind. The rest keep the order in which the dictionary gives them.
    /// </summary>
    private static void SaveEntries<T>(this XmlElement element, string name, IEnumerable<KeyValuePair<string, T>> entries, Action<T, XmlElement> write) =>
        element.SaveNodeRawList(name, entries.Where(entry => IsLoadable(element, name, entry.Key)), (entry, child) =>
        {
            // The name goes in before the value. A record that writes an attribute "name" of its
            // own would replace the key, which is why such a property is a LoadedAttribute.
            child.AddAttrValue("name", entry.Key);
            write(entry.Value, child);
        });

    // An entry that has no name cannot be loaded again.
    private static bool IsLoadable(XmlElement element, string name, string key)
    {
        // For a list of texts the key is the text itself: "" is dropped, while a single blank is
        // kept.
        if (key.Length > 0) return true;
        Log.TraceErrorFormat(LogTag.Xml, "An entry '{0}' of '{1}' has no name and is not saved.", name, element.Name);
        return false;
    }
}

/*
 * Maps the type of a property to the object that loads and saves its values. Find looks first in a
 * table of ready forms for plain values and collections of them, then builds one by reflection for
 * enumerations, records, and lists or dictionaries of records. SavedProperty casts the result to a
 * SavedForm of the property's type, so the form found must be one of exactly that type.
 */
namespace QN.Utils.Xml;

/// <summary>Finds the form of each type that a record may hold.</summary>
internal static class SavedForms
{
    /// <summary>
    /// The forms stand here as plain objects, so the compiler does not check that a key fits its
    /// form; a wrong pair fails in the cast in SavedProperty. Properties of the same type share a
    /// form, so what differs between them has to come in with the SavedAttribute.
    /// </summary>
    private static readonly Dictionary<Type, object> Values = new()
    {
        [typeof(string)] = new AttributeForm<string>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(bool)] = new AttributeForm<bool>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(int)] = new AttributeForm<int>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(uint)] = new AttributeForm<uint>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(long)] = new AttributeForm<long>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(float)] = new AttributeForm<float>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(DateTime)] = new AttributeForm<DateTime>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(TimeDelta)] = new AttributeForm<TimeDelta>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(SystemLanguage)] = new AttributeForm<SystemLanguage>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(List<string>)] = new ItemsForm<List<string>, string>(
            static (node, saved) => node.LoadNodeList(saved.Name, saved.Item),
            static (element, saved, items) => element.SaveNodeList(saved.Name, saved.Item, items)),
        [typeof(List<int>)] = new ItemsForm<List<int>, int>(
            static (node, saved) => node.LoadNodeList(saved.Name, saved.Item, 0),
            static (element, saved, items) => element.SaveNodeList(saved.Name, saved.Item, items)),
        [typeof(Dictionary<string, string>)] = new ItemsForm<Dictionary<string, string>, KeyValuePair<string, string>>(
            static (node, saved) => node.LoadNodeDict(saved.Name, ""),
            static (element, saved, entries) => element.SaveNodeDict(saved.Name, entries)),
        [typeof(Dictionary<string, bool>)] = new ItemsForm<Dictionary<string, bool>, KeyValuePair<string, bool>>(
            static (node, saved) => node.LoadNodeDict(saved.Name, false),
            static (element, saved, entries) => element.SaveNodeDict(saved.Name, entries)),
        [typeof(Dictionary<string, int>)] = new ItemsForm<Dictionary<string, int>, KeyValuePair<string, int>>(
            static (node, saved) => node.LoadNodeDict(saved.Name, 0),
            static (element, saved, entries) => element.SaveNodeDict(saved.Name, entries)),
    };

    /// <summary>A <see cref="SavedForm{TValue}"/> of the type; null for a type that cannot be saved.</summary>
    public static object? Find(Type type)
    {
        // The table goes first because TimeDelta is a record too: without its entry it would
        // become a child element instead of one attribute.
        if (Values.TryGetValue(type, out object? form)) return form;
        if (type.IsEnum) return Create(typeof(EnumForm<>), type);
        if (IsRecord(type)) return Create(typeof(RecordForm<>), type);
        // Takes the last type argument, which is the item of a list and the value of a dictionary.
        // A List<float> ends here, as a float is no record.
        if (type.GenericTypeArguments is not [.., var item] || !IsRecord(item)) return null;
        if (type == typeof(List<>).MakeGenericType(item)) return Create(typeof(RecordListForm<>), item);
        // Keys must be strings: a dictionary from int to a record comes this far and gets null.
        return type == typeof(Dictionary<,>).MakeGenericType(typeof(string), item) ? Create(typeof(RecordDictionaryForm<>), item) : null;
    }

    /// <summary>
    /// The constraints of the form are checked only here, at run time: a record without a public
    /// parameterless constructor makes MakeGenericType throw.
    /// </summary>
    private static object Create(Type form, Type type) => Activator.CreateInstance(form.MakeGenericType(type))!;

    /// <summary>
    /// The interface must name the type itself. A class that only inherits it from a base record
    /// has the base as its argument and does not count.
    /// </summary>
    private static bool IsRecord(Type type) => Array.Exists(type.GetInterfaces(), own =>
        own.IsGenericType && own.GetGenericTypeDefinition() == typeof(XmlNodeSerializable<>) && own.GenericTypeArguments[0] == type);
}

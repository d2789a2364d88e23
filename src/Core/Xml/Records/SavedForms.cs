using System.Reflection;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>Finds the form of each type that a record may hold.</summary>
internal static class SavedForms
{
    private static readonly Dictionary<Type, Func<SavedAttribute, object>> Known = new()
    {
        [typeof(string)] = Value<string>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(bool)] = Value<bool>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(int)] = Value<int>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(uint)] = Value<uint>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(long)] = Value<long>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(ulong)] = Value<ulong>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(float)] = Value<float>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(DateTime)] = Value<DateTime>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(TimeDelta)] = Value<TimeDelta>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(SystemLanguage)] = Value<SystemLanguage>(XmlNodeExtensions.TryGetAttrValue, XmlElementExtensions.AddAttrValue),
        [typeof(List<string>)] = List(static (node, saved) => node.LoadNodeList(saved.Name, saved.Item),
            static (element, saved, items) => element.SaveNodeList(saved.Name, saved.Item, items)),
        [typeof(List<int>)] = List(static (node, saved) => node.LoadNodeList(saved.Name, saved.Item, 0),
            static (element, saved, items) => element.SaveNodeList(saved.Name, saved.Item, items)),
        [typeof(Dictionary<string, string>)] = Dictionary(static (node, name) => node.LoadNodeDict(name, ""), XmlElementExtensions.SaveNodeDict),
        [typeof(Dictionary<string, bool>)] = Dictionary(static (node, name) => node.LoadNodeDict(name, false), XmlElementExtensions.SaveNodeDict),
        [typeof(Dictionary<string, int>)] = Dictionary(static (node, name) => node.LoadNodeDict(name, 0), XmlElementExtensions.SaveNodeDict),
        [typeof(Dictionary<string, float>)] = Dictionary(static (node, name) => node.LoadNodeDict(name, 0f), XmlElementExtensions.SaveNodeDict),
    };

    /// <summary>Null for a type that cannot be saved.</summary>
    public static SavedForm<TValue>? Create<TValue>(SavedAttribute mapping)
    {
        Type type = typeof(TValue);
        if (Known.TryGetValue(type, out Func<SavedAttribute, object>? create)) return (SavedForm<TValue>)create(mapping);
        if (type.IsEnum) return Make(nameof(EnumMember), type);
        if (IsRecord(type)) return Make(nameof(Record), type);
        if (!type.IsGenericType || !IsRecord(type.GenericTypeArguments[^1])) return null;
        Type definition = type.GetGenericTypeDefinition();
        if (definition == typeof(List<>)) return Make(nameof(RecordList), type.GenericTypeArguments[0]);
        return definition == typeof(Dictionary<,>) && type.GenericTypeArguments[0] == typeof(string)
            ? Make(nameof(RecordDictionary), type.GenericTypeArguments[1])
            : null;

        SavedForm<TValue> Make(string method, Type argument) => (SavedForm<TValue>)typeof(SavedForms)
            .GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(argument).Invoke(null, [mapping])!;
    }

    private static bool IsRecord(Type type) =>
        type.GetInterfaces().Any(own => own.IsGenericType && own.GetGenericTypeDefinition() == typeof(XmlNodeSerializable<>) && own.GenericTypeArguments[0] == type);

    private static Func<SavedAttribute, object> Value<T>(AttributeForm<T>.Reader read, Action<XmlElement, string, T> write) =>
        mapping => new AttributeForm<T>(mapping.Name, read, write);

    private static Func<SavedAttribute, object> List<T>(Func<XmlNode, SavedAttribute, List<T>> load, Action<XmlElement, SavedAttribute, List<T>> save) =>
        mapping => new ItemsForm<List<T>, T>(mapping, node => load(node, mapping), (element, items) => save(element, mapping, items));

    private static Func<SavedAttribute, object> Dictionary<T>(
        Func<XmlNode, string, Dictionary<string, T>> load, Action<XmlElement, string, Dictionary<string, T>> save) =>
        mapping => new ItemsForm<Dictionary<string, T>, KeyValuePair<string, T>>(
            mapping, node => load(node, mapping.Name), (element, entries) => save(element, mapping.Name, entries));

    private static object EnumMember<T>(SavedAttribute mapping) where T : struct, Enum => new EnumForm<T>(mapping);

    private static object Record<T>(SavedAttribute mapping) where T : XmlNodeSerializable<T>, new() => new RecordForm<T>(mapping.Name);

    private static object RecordList<T>(SavedAttribute mapping) where T : XmlNodeSerializable<T>, new() =>
        List<T>(static (node, saved) => node.LoadNodeList(saved.Name, static _ => new T()), static (element, saved, items) => element.SaveNodeList(saved.Name, items))(mapping);

    private static object RecordDictionary<T>(SavedAttribute mapping) where T : XmlNodeSerializable<T>, new() =>
        Dictionary(static (node, name) => node.LoadNodeDict(name, static _ => new T()), XmlElementExtensions.SaveNodeDict<T>)(mapping);
}

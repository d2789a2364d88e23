using System.Reflection;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>Loads and saves records by their mapped properties. A type is looked at once, when the first record of it comes along.</summary>
internal static class SavedRecord<TRecord>
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static SavedProperty<TRecord>[]? _properties;

    private static SavedProperty<TRecord>[] Properties => _properties ??= [.. FindProperties(typeof(TRecord))];

    public static void Load(TRecord record, XmlNode node)
    {
        foreach (SavedProperty<TRecord> property in Properties) property.Load(record, node);
    }

    public static void Save(TRecord record, XmlElement element)
    {
        foreach (SavedProperty<TRecord> property in Properties) property.Save(record, element);
    }

    /// <summary>Those of the base class come first.</summary>
    private static List<SavedProperty<TRecord>> FindProperties(Type type)
    {
        List<SavedProperty<TRecord>> found = type.BaseType == null ? [] : FindProperties(type.BaseType);
        foreach (PropertyInfo property in type.GetProperties(Declared))
            if (property.GetCustomAttribute<SavedAttribute>() is { } saved) found.Add(SavedProperty<TRecord>.Of(property, saved));
        return found;
    }
}

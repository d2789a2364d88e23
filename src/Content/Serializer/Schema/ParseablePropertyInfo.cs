using System.Collections;
using System.Reflection;

namespace QN.Core.ConfigSerializer;

/// <summary>One mapped property of a record: its place and form in XML, and quick access to its value.</summary>
public sealed class ParseablePropertyInfo
{
    private readonly ConfigValueAttribute _mapping;
    private readonly Action<object, object?> _set;
    private readonly Action<object, object?>? _addItem;
    private Func<object, object?>? _get;

    internal ParseablePropertyInfo(PropertyInfo property, ConfigValueAttribute mapping,
        PropertyShape shape, ValueKind kind, Type[] types, ReflectionCache cache)
    {
        _mapping = mapping;
        PropertyInfo = property;
        Shape = shape;
        Kind = kind;
        ValueType = types[^1];
        KeyType = shape == PropertyShape.Dictionary ? types[0] : null;
        DefaultValuesFormat = [.. property.GetCustomAttributes<SerializationModeDefaultValueFormatAttribute>().Select(attribute => attribute.DefaultFormat)];
        _set = Compiled.Setter(property);
        _addItem = shape is PropertyShape.List or PropertyShape.HashSet ? Compiled.Adder(ValueType) : null;
        Parser = cache.GetSimpleTypeParser(ValueType);
        Serializer = cache.GetSimpleTypeSerializer(ValueType);
        KeyParser = KeyType == null ? null : cache.GetSimpleTypeParser(KeyType);
        KeySerializer = KeyType == null ? null : cache.GetSimpleTypeSerializer(KeyType);
        Legacy = kind == ValueKind.Legacy ? LegacyAccess.Of(ValueType) : null;
    }

    public PropertyInfo PropertyInfo { get; }
    public PropertyShape Shape { get; }
    public ValueKind Kind { get; }

    /// <summary>The type of the value, or of the items of a collection.</summary>
    public Type ValueType { get; }

    /// <summary>Of a dictionary.</summary>
    public Type? KeyType { get; }

    /// <summary>The texts that count as the default.</summary>
    public IReadOnlyList<string> DefaultValuesFormat { get; }

    public string PropertyConfigName => _mapping.PropertyName;
    public string ParentItemName => _mapping.ParentName;
    public string ValueFormat => _mapping.Format;
    public string KeyFormat => _mapping.KeyFormat;
    public bool HostedInParentNode => _mapping.StoredInParent;
    public int MinConfigVersion => _mapping.IntroducedIn;
    public int MaxConfigVersion => _mapping.DeprecatedAfter;
    public int NodePosition => _mapping.Position;
    public SerializationMode Mode => _mapping.Mode;

    internal SimpleTypeParser? Parser { get; }
    internal SimpleTypeSerializer? Serializer { get; }
    internal SimpleTypeParser? KeyParser { get; }
    internal SimpleTypeSerializer? KeySerializer { get; }
    internal LegacyAccess? Legacy { get; }

    /// <summary>Prepared on first use: the game only reads configs, and so only sets values.</summary>
    public object? GetValue(object record) => (_get ??= Compiled.Getter(PropertyInfo))(record);

    public void SetValue(object record, object? value) => _set(record, value);

    /// <summary>Whether files of that format version have the property.</summary>
    public bool ExistsIn(int version) => version >= MinConfigVersion && (MaxConfigVersion <= 0 || version <= MaxConfigVersion);

    /// <summary>A list or a set of what is read from the entries. An entry that reads as null is left out and takes no place.</summary>
    internal object CreateCollection<T>(IEnumerable<T> entries, Func<T, int, object?> read)
    {
        object items = Activator.CreateInstance(PropertyInfo.PropertyType)!;
        int position = 0;
        foreach (T entry in entries)
        {
            if (read(entry, position) is not { } item) continue;
            _addItem!(items, item);
            position++;
        }
        return items;
    }

    /// <summary>A dictionary of the entries that have both a key and a value. A repeated key is an error.</summary>
    internal object CreateDictionary<T>(IEnumerable<T> entries, Func<T, object?> readKey, Func<T, object?> readValue)
    {
        var items = (IDictionary)Activator.CreateInstance(PropertyInfo.PropertyType)!;
        foreach (T entry in entries)
        {
            if (readKey(entry) is { } key && readValue(entry) is { } value) items.Add(key, value);
        }
        return items;
    }
}

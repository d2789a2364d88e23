using System.Reflection;

namespace QN.Core.ConfigSerializer;

/// <summary>One mapped property of a record: its place and form in XML, and quick access to its value.</summary>
public sealed class ParseablePropertyInfo
{
    private readonly ConfigValueAttribute _mapping;
    private readonly Action<object, object?> _set;
    private Func<object, object?>? _get;

    internal ParseablePropertyInfo(PropertyInfo property, ConfigValueAttribute mapping, PropertyShape shape, ValueKind kind, ReflectionCache cache)
    {
        _mapping = mapping;
        PropertyInfo = property;
        Shape = shape;
        Kind = kind;
        Type[] arguments = shape == PropertyShape.Single ? [property.PropertyType] : property.PropertyType.GetGenericArguments();
        ValueType = arguments[^1];
        KeyType = shape == PropertyShape.Dictionary ? arguments[0] : null;
        DefaultValuesFormat = [.. property.GetCustomAttributes<SerializationModeDefaultValueFormatAttribute>().Select(attribute => attribute.DefaultFormat)];
        _set = Compiled.Setter(property);
        AddItem = shape is PropertyShape.List or PropertyShape.HashSet ? Compiled.Adder(ValueType) : null;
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
    internal Action<object, object?>? AddItem { get; }
    internal LegacyAccess? Legacy { get; }

    /// <summary>Prepared on first use: the game only reads configs, and so only sets values.</summary>
    public object? GetValue(object record) => (_get ??= Compiled.Getter(PropertyInfo))(record);

    public void SetValue(object record, object? value) => _set(record, value);

    /// <summary>Whether files of that format version have the property.</summary>
    public bool ExistsIn(int version) => version >= MinConfigVersion && (MaxConfigVersion <= 0 || version <= MaxConfigVersion);

    public override string ToString() => $"{PropertyInfo.DeclaringType?.Name}.{PropertyInfo.Name} ({PropertyConfigName})";
}

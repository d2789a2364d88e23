/*
 * Works out by reflection how a type is mapped to XML and keeps the answer for the reader and the
 * writers. Simple types get a parser and a serializer, either registered in the constructor or
 * made on demand for an enumeration. For a record, CreateInfo goes through the mapped properties,
 * and CreateProperty gives each a shape (single, list, set, dictionary) and a kind (simple,
 * record, legacy). The simple types must be registered before any record is examined, because
 * GetKind asks for them first.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace QN.Core.ConfigSerializer;

/// <summary>Knows how values and records stand in XML. A type is looked at once, when it is first met. Any thread may ask.</summary>
public sealed class ReflectionCache
{
    /// <summary>
    /// Found by this text alone, so a method that is renamed or given parameters is silently no
    /// longer called.
    /// </summary>
    private const string AfterParsingName = "OnAfterParsing";

    private readonly ILogger _logger;
    /// <summary>
    /// A null value records that the type was examined and has no parser, which saves asking again.
    /// </summary>
    private readonly ConcurrentDictionary<Type, SimpleTypeParser?> _parsers = new();
    private readonly ConcurrentDictionary<Type, SimpleTypeSerializer?> _serializers = new();
    private readonly ConcurrentDictionary<Type, ParseableConfigInfo> _records = new();

    /// <summary>Every enumeration has a parser already; one that is given here takes its place.</summary>
    public ReflectionCache(ILogger logger, IEnumerable<SimpleTypeParser>? parsers = null, IEnumerable<SimpleTypeSerializer>? serializers = null)
    {
        _logger = logger;
        // TryAdd keeps the first entry, so a built-in parser wins over a given one for the same
        // type. Enumerations are added only on request, which is why a given parser comes before
        // the generic one.
        foreach (SimpleTypeParser parser in SimpleTypes.Parsers.Concat(parsers ?? [])) _parsers.TryAdd(parser.GetParserType(), parser);
        foreach (SimpleTypeSerializer serializer in SimpleTypes.Serializers.Concat(serializers ?? []))
            _serializers.TryAdd(serializer.GetSerializerType(), serializer);
    }

    /// <summary>
    /// Threads that ask at the same moment may each run the factory, but they all get the one
    /// result that was stored.
    /// </summary>
    public SimpleTypeParser? GetSimpleTypeParser(Type type) =>
        _parsers.GetOrAdd(type, static type => CreateForEnum<SimpleTypeParser>(typeof(EnumTypeParser<>), type));

    public SimpleTypeSerializer? GetSimpleTypeSerializer(Type type) =>
        _serializers.GetOrAdd(type, static type => CreateForEnum<SimpleTypeSerializer>(typeof(EnumTypeSerializer<>), type));

    /// <summary>
    /// The parser alone decides, so a type that is also written needs its serializer registered
    /// too.
    /// </summary>
    public bool IsSupportedSimpleType(Type type) => GetSimpleTypeParser(type) != null;

    /// <summary>The form of a record type, which implements <see cref="IParseableConfig"/>.</summary>
    public ParseableConfigInfo GetImplementationInfo(Type type) => _records.GetOrAdd(type, CreateInfo);

    /// <summary>Records may have other properties from now on.</summary>
    public void ForgetRecords() => _records.Clear();

    /// <summary>
    /// For an enumeration Color this makes an EnumTypeParser&lt;Color&gt;. A nullable enumeration
    /// is not IsEnum and gets null.
    /// </summary>
    private static T? CreateForEnum<T>(Type definition, Type type) where T : class =>
        type.IsEnum ? (T)Activator.CreateInstance(definition.MakeGenericType(type))! : null;

    private static bool IsRecord(Type type) => type.IsAssignableTo(typeof(IParseableConfig));

    /// <summary>
    /// Null means an unsupported generic type. Only the exact definitions match, so
    /// IList&lt;int&gt; and int? are both refused, even if a parser for them is registered.
    /// </summary>
    private static PropertyShape? GetShape(Type type)
    {
        if (!type.IsGenericType) return PropertyShape.Single;
        Type definition = type.GetGenericTypeDefinition();
        if (definition == typeof(List<>)) return PropertyShape.List;
        if (definition == typeof(HashSet<>)) return PropertyShape.HashSet;
        return definition == typeof(Dictionary<,>) ? PropertyShape.Dictionary : null;
    }

    private ParseableConfigInfo CreateInfo(Type type)
    {
        var properties = new List<ParseablePropertyInfo>();
        ParseablePropertyInfo? index = null;
        foreach (PropertyInfo found in type.GetProperties())
        {
            // A property without this mapping is skipped whole, so SequenceIndex has no effect on
            // its own.
            if (found.GetCustomAttribute<ConfigValueAttribute>() is not { } mapping) continue;
            // Seen from a derived record, a property hides its private setter.
            PropertyInfo property = found.SetMethod == null ? found.DeclaringType!.GetProperty(found.Name, found.PropertyType)! : found;
            // An unsupported property is logged and left out, and the rest of the record stays
            // usable.
            if (CreateProperty(property, mapping) is not { } mapped)
            {
                _logger.TraceErrorFormat(LogTag.Utils, "ReflectingParser: Type of property '{0}' in class '{1}' is not supported.",
                    property.PropertyType, property.DeclaringType);
                continue;
            }
            properties.Add(mapped);
            if (property.IsDefined(typeof(SequenceIndexAttribute))) index = mapped;
        }
        // Private methods are found too, but only on the record's own class, as reflection does
        // not return private methods of a base class.
        MethodInfo? afterParsing = type.GetMethod(AfterParsingName, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        // Sorts by rank and then by the version that introduced the property, so a simple property
        // from version 2 still comes before a list from version 0.
        return new ParseableConfigInfo(
            type.GetCustomAttribute<VersionedConfigItemAttribute>(),
            [.. properties.OrderBy(GetRank).ThenBy(property => property.MinConfigVersion)],
            index,
            afterParsing == null ? null : Compiled.Call(afterParsing));
    }

    private ParseablePropertyInfo? CreateProperty(PropertyInfo property, ConfigValueAttribute mapping)
    {
        if (GetShape(property.PropertyType) is not { } shape) return null;
        // The last type is that of the values: List<int> gives [int], and Dictionary<string, int>
        // gives [string, int], whose first type is the key.
        Type[] types = shape == PropertyShape.Single ? [property.PropertyType] : property.PropertyType.GetGenericArguments();
        // A key is stored in an attribute, so it must be convertible to text.
        if (shape == PropertyShape.Dictionary && !IsSupportedSimpleType(types[0])) return null;
        return GetKind(types[^1], shape) is { } kind ? new ParseablePropertyInfo(property, mapping, shape, kind, types, this) : null;
    }

    /// <summary>
    /// Being simple comes first. A type that is both legacy and a record is legacy as a single
    /// property, but a record in a list unless it has ForceLegacy. Sets and dictionaries take only
    /// simple values and records; null refuses the property.
    /// </summary>
    private ValueKind? GetKind(Type type, PropertyShape shape)
    {
        if (IsSupportedSimpleType(type)) return ValueKind.Simple;
        bool isLegacy = LegacyAccess.Fits(type);
        return shape switch
        {
            PropertyShape.Single when isLegacy => ValueKind.Legacy,
            PropertyShape.List when isLegacy && (!IsRecord(type) || type.IsDefined(typeof(ForceLegacyAttribute))) => ValueKind.Legacy,
            _ => IsRecord(type) ? ValueKind.Record : null,
        };
    }

    /// <summary>
    /// The shape is tested before the kind, so a list of simple values ranks 2 and not 0. Rank 3 is
    /// left for single legacy values.
    /// </summary>
    private static int GetRank(ParseablePropertyInfo property) => property switch
    {
        { Shape: not PropertyShape.Single } => 2,
        { Kind: ValueKind.Simple } => 0,
        { Kind: ValueKind.Record } => 1,
        _ => 3,
    };
}

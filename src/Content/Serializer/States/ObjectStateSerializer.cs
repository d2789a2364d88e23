/*
 * Builds ObjectState trees from records and lists the types and custom value kinds that an editor
 * meets in them. SerializeToNewState describes the filtered properties of a record; Describe
 * chooses the form by shape, and DescribeItem goes back to SerializeToNewState for nested records,
 * so the tree grows depth first. Annotate adds the hints from the attributes of the property. The
 * same filter is handed down through the whole walk, so a hidden property stays hidden at each
 * depth.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace QN.Core.ConfigSerializer;

/// <summary>Turns records into trees for an editor.</summary>
public sealed class ObjectStateSerializer(ReflectionCache cache, VersionInfo? context = null) : BaseSerializer(cache, context)
{
    public ObjectState SerializeToNewState(IParseableConfig record, PropertyFilter filter, string name = "")
    {
        // The run-time type counts, so a record of a derived class is described with the name and
        // properties of that class.
        Type type = record.GetType();
        return new ObjectState
        {
            Id = name,
            Mode = ObjectMode.Complex,
            Type = type.FullName!,
            Props = [.. GetProperties(type, filter).Select(property => Describe(property, record, filter)).OfType<ObjectState>()],
        };
    }

    /// <summary>An empty tree for a value of the type.</summary>
    public ObjectState GetState(Type type, PropertyFilter filter)
    {
        // A record is created and described, so its tree carries the values that its constructor
        // sets. The type therefore needs a parameterless constructor.
        if (type.IsAssignableTo(typeof(IParseableConfig))) return SerializeToNewState((IParseableConfig)Activator.CreateInstance(type)!, filter);
        Type[] arguments = type.GetGenericArguments();
        // The number of generic arguments decides: int has none and becomes Simple, List<int> has
        // one and becomes an Array with System.Int32 as ElementType, Dictionary<string, int> has
        // two and becomes a Dictionary.
        return arguments.Length switch
        {
            0 => new ObjectState { Mode = ObjectMode.Simple, Type = type.FullName! },
            1 => new ObjectState { Mode = ObjectMode.Array, Type = type.FullName!, ElementType = arguments[0].FullName! },
            _ => new ObjectState { Mode = ObjectMode.Dictionary, Type = type.FullName!,
                DKeyType = arguments[0].FullName!, DValueType = arguments[1].FullName! },
        };
    }

    /// <summary>Every type that can stand somewhere below a value of the type, itself included.</summary>
    public IReadOnlyCollection<Type> GetMemberTypes(Type type, PropertyFilter filter)
    {
        // Serves as the result and as the mark of visited types, which ends the walk when a record
        // type contains itself, directly or through others.
        var found = new HashSet<Type>();
        Visit(type);
        return found;

        void Visit(Type member)
        {
            if (!found.Add(member) || Cache.IsSupportedSimpleType(member)) return;
            // Records lead on to the declared types of their visible properties, other types to
            // their generic arguments. A List<T> is thus found first as itself and then through T.
            IEnumerable<Type> below = member.IsAssignableTo(typeof(IParseableConfig))
                ? GetProperties(member, filter).Select(property => property.PropertyInfo.PropertyType)
                : member.GetGenericArguments();
            foreach (Type next in below) Visit(next);
        }
    }

    /// <summary>Every kind of text that an editor must know to edit a value of the type.</summary>
    public IReadOnlyCollection<string> GetCustomValues(Type type, PropertyFilter filter) =>
    [
        .. GetMemberTypes(type, filter)
            .Where(member => member.IsAssignableTo(typeof(IParseableConfig)))
            .SelectMany(member => GetProperties(member, filter))
            .SelectMany(property => property.PropertyInfo.GetCustomAttributes<CustomValueAttribute>())
            .Select(attribute => attribute.Type)
            .Distinct(),
    ];

    /// <summary>
    /// A property without the access attribute passes null to the filter, so each filter must
    /// accept a null rule.
    /// </summary>
    private IEnumerable<ParseablePropertyInfo> GetProperties(Type type, PropertyFilter filter) =>
        GetProperties(type).Where(property => filter(property.PropertyInfo.GetCustomAttribute<ConfigAccessAttribute>()?.Rule));

    /// <summary>
    /// Null means that the property has no tree; SerializeToNewState drops it from Props.
    /// </summary>
    private ObjectState? Describe(ParseablePropertyInfo property, IParseableConfig record, PropertyFilter filter)
    {
        object? value = property.GetValue(record);
        string name = property.PropertyConfigName;
        switch (property.Shape)
        {
            case PropertyShape.Single:
                // A record that may hold another of its kind would never end.
                if (property.Kind != ValueKind.Simple && value == null && property.ValueType == record.GetType()) return null;
                // A missing record is shown as a newly created one, so that an editor has fields
                // to fill in. The record itself is not changed. A missing simple value stays null
                // and goes to its serializer as such.
                return DescribeItem(property, property.Kind == ValueKind.Simple ? value : value ?? Activator.CreateInstance(property.ValueType),
                    name, CustomValueMode.Default, filter);
            // The hints for the dictionary, its keys and its values are kept apart by mode, and
            // they stand here as well as on the entries, so they are known even when there are
            // none.
            case PropertyShape.Dictionary:
                return new ObjectState
                {
                    Id = name,
                    Mode = ObjectMode.Dictionary,
                    Type = property.PropertyInfo.PropertyType.FullName!,
                    DKeyType = property.KeyType!.FullName!,
                    DValueType = property.ValueType.FullName!,
                    CustomValueFormat = GetCustomValue(property, CustomValueMode.Default),
                    DKeyCustomValueFormat = GetCustomValue(property, CustomValueMode.Key),
                    DValueCustomValueFormat = GetCustomValue(property, CustomValueMode.Value),
                    Items = DescribeEntries(property, (IDictionary?)value, filter),
                };
            // Lists and sets share this form. Places are counted before items without a tree are
            // dropped: with a null record in the middle of three, the Ids left are 0 and 2.
            default:
                return new ObjectState
                {
                    Id = name,
                    Mode = ObjectMode.Array,
                    Type = property.PropertyInfo.PropertyType.FullName!,
                    ElementType = property.ValueType.FullName!,
                    CustomValueFormat = GetCustomValue(property, CustomValueMode.Default),
                    ElementCustomValueFormat = GetCustomValue(property, CustomValueMode.Value),
                    Items = [.. ((IEnumerable?)value ?? Array.Empty<object>()).Cast<object?>()
                        .Select((item, place) => DescribeItem(property, item, ToId(place), CustomValueMode.Value, filter))
                        .OfType<ObjectState>()],
                };
        }
    }

    /// <summary>
    /// A null dictionary gives an empty list. The Id of an entry is the number of entries before
    /// it, in the order in which the dictionary yields them.
    /// </summary>
    private List<ObjectState> DescribeEntries(ParseablePropertyInfo property, IDictionary? entries, PropertyFilter filter)
    {
        var states = new List<ObjectState>();
        foreach (DictionaryEntry entry in entries ?? new Hashtable()) states.Add(DescribeEntry(property, entry, ToId(states.Count), filter));
        return states;
    }

    /// <summary>
    /// The entry node has no type or text of its own; these stand in DKey and DValue. DValue is
    /// null when the value has no tree.
    /// </summary>
    private ObjectState DescribeEntry(ParseablePropertyInfo property, DictionaryEntry entry, string id, PropertyFilter filter) => new()
    {
        Id = id,
        Mode = ObjectMode.DictionaryEntry,
        DKey = Annotate(property, CustomValueMode.Key, new ObjectState
        {
            Id = "key",
            Mode = ObjectMode.Simple,
            Type = property.KeyType!.FullName!,
            Format = property.KeyFormat,
            Value = property.KeySerializer!.SerializeValue(entry.Key, property.KeyFormat),
        }),
        DValue = DescribeItem(property, entry.Value, "value", CustomValueMode.Value, filter),
    };

    // A value that only saves itself has no tree.
    private ObjectState? DescribeItem(ParseablePropertyInfo property, object? item, string id, CustomValueMode mode, PropertyFilter filter)
    {
        // A null item or one that is no record ends here with null. The state of a record gets its
        // hints from the property that holds it, since the record cannot know them.
        if (property.Kind != ValueKind.Simple)
            return item is IParseableConfig record ? Annotate(property, mode, SerializeToNewState(record, filter, id)) : null;
        return Annotate(property, mode, new ObjectState
        {
            Id = id,
            Mode = ObjectMode.Simple,
            Type = property.ValueType.FullName!,
            Format = property.ValueFormat,
            Value = property.Serializer!.SerializeValue(item, property.ValueFormat),
        });
    }

    /// <summary>
    /// Copies the state with the hints of the given mode: Default for the value of a single
    /// property, Key and Value for the parts of a collection. NaN stands for a bound or default
    /// that no range attribute gives.
    /// </summary>
    private static ObjectState Annotate(ParseablePropertyInfo property, CustomValueMode mode, ObjectState state)
    {
        CustomRangeAttribute? range = property.PropertyInfo.GetCustomAttributes<CustomRangeAttribute>().FirstOrDefault(range => range.Mode == mode);
        return state with
        {
            CustomValueFormat = GetCustomValue(property, mode),
            MinValue = range?.Min ?? float.NaN,
            MaxValue = range?.Max ?? float.NaN,
            DefaultValue = range?.Default ?? float.NaN,
            AllowCustomValues = range?.AllowCustomValues ?? false,
        };
    }

    private static string? GetCustomValue(ParseablePropertyInfo property, CustomValueMode mode) =>
        property.PropertyInfo.GetCustomAttributes<CustomValueAttribute>().FirstOrDefault(value => value.Mode == mode)?.Type;

    /// <summary>
    /// ObjectState.Override pairs original and edited items by this text, so it has to be formed
    /// alike for both.
    /// </summary>
    private static string ToId(int place) => place.ToString(CultureInfo.InvariantCulture);
}

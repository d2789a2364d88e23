/*
 * Writes an edited tree back into a record. ParseConfig lets ParseableConfigInfo.Fill walk the
 * mapped properties and finds the state for each by its Id; Read then picks the form by shape, and
 * ReadItem calls ParseConfig again for nested records.
 */
namespace QN.Core.ConfigSerializer;

/// <summary>
/// Fills records from the trees of <see cref="ObjectStateSerializer"/>, by the rules of <see cref="CustomXmlParser"/> without format versions.
/// </summary>
public sealed class ObjectStateParser(ReflectionCache cache)
{
    public void ParseConfig(IParseableConfig record, ObjectState node, int sequencePosition = 0) =>
        cache.GetImplementationInfo(record.GetType()).Fill(record, sequencePosition,
            property => Read(property, node.Props.FirstOrDefault(state => state.Id == property.PropertyConfigName)));

    private object? Read(ParseablePropertyInfo property, ObjectState? state) => property.Shape switch
    {
        PropertyShape.Single => ReadItem(property, state, 0),
        PropertyShape.Dictionary => property.CreateDictionary(
            GetItems(state, ObjectMode.Dictionary), entry => ReadText(property.KeyParser!, entry.DKey, ""), entry => ReadItem(property, entry.DValue, 0)),
        _ => property.CreateCollection(GetItems(state, ObjectMode.Array), (entry, position) => ReadItem(property, entry, position)),
    };

    /// <summary>
    /// A missing state or one of another mode gives no entries, so the property receives a new
    /// empty collection, whereas a single value without a state keeps what it had.
    /// </summary>
    private static IEnumerable<ObjectState> GetItems(ObjectState? state, ObjectMode mode) => state?.Mode == mode ? state.Items : [];

    private object? ReadItem(ParseablePropertyInfo property, ObjectState? state, int position)
    {
        if (property.Kind == ValueKind.Simple) return ReadText(property.Parser!, state, property.ValueFormat);
        // Null makes Fill leave a single property alone and makes a collection skip the entry.
        if (state == null || !property.ValueType.IsAssignableTo(typeof(IParseableConfig))) return null;
        var item = (IParseableConfig)Activator.CreateInstance(property.ValueType)!;
        ParseConfig(item, state, position);
        return item;
    }

    /// <summary>
    /// An empty text counts as no value, so clearing a text does not clear the property.
    /// </summary>
    private static object? ReadText(SimpleTypeParser parser, ObjectState? state, string format) =>
        string.IsNullOrEmpty(state?.Value) ? null : parser.ParseValue(state.Value, format);
}

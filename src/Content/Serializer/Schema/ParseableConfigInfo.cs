namespace QN.Core.ConfigSerializer;

/// <summary>How the records of one type stand in XML.</summary>
public sealed class ParseableConfigInfo
{
    private readonly ParseablePropertyInfo? _index;
    private readonly Action<object>? _afterParsing;
    private readonly Dictionary<string, int> _positions = [];

    internal ParseableConfigInfo(VersionedConfigItemAttribute? item, IReadOnlyList<ParseablePropertyInfo> properties,
        ParseablePropertyInfo? index, Action<object>? afterParsing)
    {
        NodeName = item?.ConfigName ?? "error";
        Version = item?.CurrentVersion ?? 0;
        Properties = properties;
        _index = index;
        _afterParsing = afterParsing;
        foreach (ParseablePropertyInfo property in properties.Where(property => property.NodePosition != 0))
            _positions[property.ParentItemName.Length > 0 ? property.ParentItemName : property.PropertyConfigName] = property.NodePosition;
    }

    /// <summary>The element of a record that is the top of a document.</summary>
    public string NodeName { get; }

    /// <summary>The newest format version that the class reads.</summary>
    public int Version { get; }

    /// <summary>
    /// In the order in which they are read: attributes, records, collections, values with a Load of their own; within each the older ones first.
    /// </summary>
    public IReadOnlyList<ParseablePropertyInfo> Properties { get; }

    internal bool HasPositions => _positions.Count > 0;

    internal int GetPosition(string elementName) => _positions.GetValueOrDefault(elementName);

    /// <summary>Gives a record its place and whatever <paramref name="read"/> finds; what reads as null stays as it is.</summary>
    internal void Fill(IParseableConfig record, int sequencePosition, Func<ParseablePropertyInfo, object?> read)
    {
        _index?.SetValue(record, sequencePosition);
        foreach (ParseablePropertyInfo property in Properties)
        {
            if (read(property) is { } value) property.SetValue(record, value);
        }
        _afterParsing?.Invoke(record);
    }
}

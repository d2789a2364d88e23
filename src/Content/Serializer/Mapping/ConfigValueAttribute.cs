namespace QN.Core.ConfigSerializer;

/// <summary>Maps a property to the attribute or the child elements of that name, in configs and, if the record is saved as well, in saves.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ConfigValueAttribute(string propertyName) : SavedAttribute(propertyName)
{
    public string PropertyName { get; } = propertyName;

    /// <summary>The element that wraps the entries of a list or a dictionary; none when they stand in the record's own element.</summary>
    public string ParentName { get; init; } = "";

    /// <summary>How a value is written: a number of decimals, a form of <see cref="TimeDeltaFormat"/> or a date pattern.</summary>
    public string Format { get; init; } = "";

    public string KeyFormat { get; init; } = "";

    /// <summary>For a type with a Load of its own: it loads from the record's element, not from a child.</summary>
    public bool StoredInParent { get; init; }

    /// <summary>The first format version that has the property.</summary>
    public int IntroducedIn { get; init; }

    /// <summary>The last format version that has the property; 0 for all.</summary>
    public int DeprecatedAfter { get; init; }

    /// <summary>Elements are written in the order of their positions.</summary>
    public int Position { get; init; }

    public SerializationMode Mode { get; init; }
}

namespace QN.Utils.Xml;

/// <summary>
/// Keeps a property in its record's element. What the name stands for follows from the type: a value is an attribute, a record is a child element,
/// each item of a list and each entry of a dictionary is a child element. Properties are written in the order in which they are declared.
/// What a document does not say stays as a new record has it.
/// </summary>
/// <param name="name">Without one, a record's own attributes and children stand right among those around it.</param>
[AttributeUsage(AttributeTargets.Property)]
public class SavedAttribute(string name = "") : Attribute
{
    public string Name { get; } = name;

    /// <summary>The attribute that holds an item, in a list of plain values.</summary>
    public string Item { get; init; } = "value";

    /// <summary>An element around all items or entries. It is written for an empty collection too.</summary>
    public string In { get; init; } = "";

    /// <summary>Old documents may hold the collection in several such elements, which all count.</summary>
    public bool InPieces { get; init; }

    /// <summary>Is left out while the value is that of a new record.</summary>
    public bool SkipDefault { get; init; }

    /// <summary>Writes a member of an enumeration as its number, not its name.</summary>
    public bool AsNumber { get; init; }

    /// <summary>A member of an enumeration that may be missing or unknown. Others are logged then.</summary>
    public bool IsOptional { get; init; }
}

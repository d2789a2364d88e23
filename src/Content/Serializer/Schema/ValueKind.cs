namespace QN.Core.ConfigSerializer;

/// <summary>How one value stands in XML.</summary>
public enum ValueKind
{
    /// <summary>The text of an attribute.</summary>
    Simple,

    /// <summary>An element with the attributes and children of a record.</summary>
    Record,

    /// <summary>An element that the value reads and writes by itself.</summary>
    Legacy,
}

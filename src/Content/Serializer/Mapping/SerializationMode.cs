namespace QN.Core.ConfigSerializer;

/// <summary>What the writer does with a default value.</summary>
public enum SerializationMode
{
    /// <summary>Leaves out what is missing, empty or "0".</summary>
    NotSpecified = 0,

    /// <summary>Writes everything.</summary>
    AlwaysUseDefaultValue = 1,

    /// <summary>Leaves out the texts of <see cref="SerializationModeDefaultValueFormatAttribute"/>, or else the type's zero value.</summary>
    TrySkipDefaultValue = 2,
}

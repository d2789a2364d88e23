namespace QN.Utils;

/// <summary>What a project says of its enumerations.</summary>
public sealed class EnumSettings
{
    /// <summary>For an enumeration whose stored texts are older than its member names: the text of each member.</summary>
    public IReadOnlyDictionary<Type, IReadOnlyDictionary<string, string>>? LegacyEnums { get; init; }
}

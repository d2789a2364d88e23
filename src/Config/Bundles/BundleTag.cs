namespace Tillory.Common;

/// <summary>Names the bundles that are downloaded together, such as those of a farm.</summary>
public readonly record struct BundleTag(string? Value)
{
    /// <summary>On bundles that came with the game.</summary>
    public const string Embedded = "embedded";

    public bool IsValid => !string.IsNullOrEmpty(Value);

    public bool IsEmbedded => Value == Embedded;

    public override string ToString() => IsValid ? Value! : "none";
}

namespace Tillory.Common;

/// <summary>Names the bundles that are downloaded together, such as those of a farm. Large and small letters are the same.</summary>
public readonly record struct BundleTag(string? Value)
{
    /// <summary>On bundles that came with the game.</summary>
    public const string Embedded = "embedded";

    public bool IsValid => !string.IsNullOrEmpty(Value);

    public bool IsEmbedded => this == new BundleTag(Embedded);

    public bool Equals(BundleTag other) => string.Equals(Value, other.Value, StringComparison.OrdinalIgnoreCase);

    public override int GetHashCode() => Value?.GetHashCode(StringComparison.OrdinalIgnoreCase) ?? 0;

    public override string ToString() => IsValid ? Value! : "none";
}

namespace Tillory.ContentBuilder;

/// <summary>An asset ready to be written. Its contents are empty when it is faulty, which has been reported then.</summary>
public sealed record BuiltAsset(string Bundle, AssetKind Kind, string Name, Func<byte[]> Contents);

using Tillory.Engine;

namespace Tillory.ContentBuilder;

/// <summary>An asset ready to be written. Its contents may still lie in the bundle of an earlier run.</summary>
public sealed record BuiltAsset(AssetKind Kind, string Name, Func<byte[]> Contents);

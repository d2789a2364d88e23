namespace Tillory.Engine;

/// <summary>Marks a field with the name of an asset that is looked up in any bundle: a sound that is played by its name.</summary>
public sealed class AssetNameAttribute<T>() : KnownNameAttribute(typeof(T).Name) where T : class
{
    public override IEnumerable<string> NamesFor(object owner) => Assets.LoadedBundles.SelectMany(bundle => bundle.NamesOf(typeof(T)));
}

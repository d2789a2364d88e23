namespace Tillory.Engine;

/// <summary>An asset by its address, looked up when the first object needs it.</summary>
internal sealed class AssetValue(Type type, string address, AuthoredPlace place) : Value
{
    private object? _found;

    public override object? Make(Built built)
    {
        if (_found == null || _found is EngineObject { IsDestroyed: true }) _found = Find(type, address, place);
        return _found;
    }

    /// <summary>None, after telling, when there is no such asset.</summary>
    public static object? Find(Type type, string address, AuthoredPlace place)
    {
        object? found = Assets.TryFind(type, address);
        if (found != null) IAuthoringWatcher.Current?.OnUsed(place, address);
        else if (Assets.TryFind(typeof(Asset), address) is { } other) place.Tell($"\"{address}\" is no {type.Name} but a {other.GetType().Name}");
        else place.Tell($"there is no {type.Name} \"{address}\"", address, Assets.AddressesOf(type));
        return found;
    }
}

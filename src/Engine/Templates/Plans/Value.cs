using System.Collections;

namespace Tillory.Engine;

/// <summary>What a field of a new object gets.</summary>
internal abstract class Value
{
    public abstract object? Make(Built built);
}

internal sealed class Constant(object? value) : Value
{
    public override object? Make(Built built) => value;
}

/// <summary>An asset by its address, looked up when the first object needs it.</summary>
internal sealed class AssetValue(Type type, string address, TemplateFault.Place place) : Value
{
    private object? _found;

    public override object? Make(Built built)
    {
        if (_found == null || _found is EngineObject { IsDestroyed: true }) _found = Assets.TryFind(type, address);
        if (_found == null) TemplateFault.Tell(place, $"there is no {type.Name} \"{address}\"", address, Assets.AddressesOf(type));
        return _found;
    }
}

/// <summary>Each new object gets a list of its own.</summary>
internal sealed class ListValue(Type item, Type type, Value[] items) : Value
{
    public override object Make(Built built)
    {
        bool isArray = type.IsArray;
        IList list = isArray ? Array.CreateInstance(item, items.Length) : (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        for (int i = 0; i < items.Length; i++)
        {
            object? made = items[i].Make(built);
            if (isArray) list[i] = made;
            else list.Add(made);
        }
        return list;
    }
}

/// <summary>Each new object gets a record of its own.</summary>
internal sealed class RecordValue(AuthoredType type, List<Setting> settings) : Value
{
    public override object Make(Built built)
    {
        object record = type.New();
        foreach (Setting setting in settings) setting.Apply(record, built);
        return record;
    }
}

/// <summary>Another object of the same template, or a component of it.</summary>
internal sealed class Reference(Type wanted, string path, TemplateFault.Place place) : Value
{
    public string Path { get; } = path;
    public TemplateFault.Place Place { get; } = place;
    public Type Wanted { get; } = wanted;

    /// <summary>Set when the whole template has been read.</summary>
    public ObjectPlan? Target { get; set; }

    public override object? Make(Built built)
    {
        if (Target is not { } target) return null;
        Node node = built.Nodes[target.Index];
        if (Wanted.IsInstanceOfType(node)) return node;
        return Wanted == typeof(UiRect) ? node.AddRect() : node.Get(Wanted);
    }
}

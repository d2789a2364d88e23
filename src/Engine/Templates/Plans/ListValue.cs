using System.Collections;

namespace Tillory.Engine;

/// <summary>Each new object gets a list of its own.</summary>
internal sealed class ListValue(Type type, Type item, IReadOnlyList<Value> items) : Value
{
    private readonly AuthoredType? _list = type.IsArray ? null : AuthoredType.Of(typeof(List<>).MakeGenericType(item));

    public override object Make(Built built)
    {
        if (_list == null)
        {
            var array = Array.CreateInstance(item, items.Count);
            for (int i = 0; i < items.Count; i++) array.SetValue(items[i].Make(built), i);
            return array;
        }
        var list = (IList)_list.New();
        for (int i = 0; i < items.Count; i++) list.Add(items[i].Make(built));
        return list;
    }
}

using System.Collections;

namespace QN.Utils;

/// <summary>A set that is gone through in the order in which its items came, also after others have left.</summary>
public sealed class OrderedSet<T> : IReadOnlyList<T> where T : notnull
{
    private readonly OrderedDictionary<T, bool> _items = [];

    public int Count => _items.Count;

    public T this[int index] => _items.GetAt(index).Key;

    /// <summary>False when it is there already. It keeps its place then.</summary>
    public bool Add(T item) => _items.TryAdd(item, true);

    public bool Remove(T item) => _items.Remove(item);

    public bool Contains(T item) => _items.ContainsKey(item);

    public void Clear() => _items.Clear();

    public OrderedDictionary<T, bool>.KeyCollection.Enumerator GetEnumerator() => _items.Keys.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
